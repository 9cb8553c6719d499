import '@/app/appEntry'
