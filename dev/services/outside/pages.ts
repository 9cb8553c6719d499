import { Hono } from 'hono'

import { fail } from '../http/httpError'
import { sendFilm } from '../media/media'
import { sampleCourses } from '../samples/courses'
import { page } from './page'

const PLAYER = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Video</title>
<style>body { margin: 0; background: #000 } video { display: block; width: 100vw; height: 100vh }
  button { position: fixed; inset: 0; width: 100%; border: 0; background: none; color: #fff; font-size: 28px }
</style>
<video src="/outside/player/clip.mp4" poster="/media/picture/sunrise.jpg" controls playsinline></video>
<button aria-label="Play" onclick="this.remove(); document.querySelector('video').play()">▶</button>
<script>
  document.querySelector('video').addEventListener('ended', () => {
    const message = JSON.stringify({ event: 'ended' })
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(message)
    else window.parent.postMessage(message, '*')
  })
</script>
</html>`

const FAQS = `<h2>Can I listen without a connection?</h2>
  <p>Yes. Download a book or a playlist first.</p>
  <h2>Do I need an account?</h2>
  <p>Only to keep notes, highlights, playlists and plans.</p>`

const SITE = `<img src="/media/picture/book.jpg" alt="">
  <p>This page of the local services stands in for a real web site.</p>`

/** "become-a-christian" → "Become a christian". */
const titleOf = (slug: string) => slug.charAt(0).toUpperCase() + slug.slice(1).replaceAll('-', ' ')

export const pageRoutes = () =>
  new Hono()
    .get('/player', (c) =>
      sampleCourses.some(({ video_id }) => video_id === c.req.query('video'))
        ? c.html(PLAYER)
        : fail(404, 'No such video.'),
    )
    .get('/player/clip.mp4', sendFilm)
    .get('/chat/faqs', (c) => c.html(page('Questions and answers', FAQS)))
    .get('/chat/conversation', (c) =>
      c.html(page('Support', '<p>This page of the local services stands in for the chat.</p>')),
    )
    .get('/site', (c) => c.html(page('Sample Society', SITE)))
    .get('/site/:path{.+}', (c) => c.html(page(titleOf(c.req.param('path')), SITE)))
