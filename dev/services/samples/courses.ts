export const sampleCourses = [
  { id: 1, title: 'Course One', description: 'How to begin.', video_id: '100001', hash: 'abc123' },
  { id: 2, title: 'Course Two', description: 'How to listen.', video_id: '100002' },
  {
    id: 3,
    title: 'Course Three',
    description: 'How to go on.',
    video_id: '100003',
    hash: 'def456',
  },
]
