import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'

import { bibleRoutes } from './content/bibles'
import { chapterRoutes } from './content/chapters'
import { filmRoutes } from './content/films'
import { languageRoutes } from './content/languages'
import { searchRoutes } from './content/search'
import { controlRoutes } from './control/control'
import { logRequests } from './control/requestLog'
import { applyRules } from './control/rules'
import { allowBrowsers } from './http/allowBrowsers'
import { CONTENT_KEY, requireKey, SOCIETY_KEY } from './http/keys'
import { respondWithError, fail } from './http/httpError'
import { mediaRoutes, passageFileRoutes, passageStreamRoutes } from './media/media'
import { linkRoutes } from './outside/links'
import { pageRoutes } from './outside/pages'
import { pushRoutes, type PushListeners } from './outside/push'
import { reportRoutes } from './outside/reports'
import { signInRoutes } from './outside/signIn'
import { accountRoutes } from './society/accounts'
import { annotationRoutes } from './society/annotations'
import { discoverRoutes } from './society/discover'
import { librarySearchRoutes } from './society/librarySearch'
import { linkedAccountRoutes } from './society/linkedAccounts'
import { planRoutes } from './society/plans'
import { playlistRoutes } from './society/playlists'
import { verseRoutes } from './society/verses'
import { createWorld, type World } from './world'

const contentPlatform = (world: World) =>
  new Hono()
    .use(requireKey(CONTENT_KEY))
    .route('/', languageRoutes())
    .route('/', bibleRoutes())
    .route('/', chapterRoutes(world))
    .route('/', searchRoutes())
    .route('/', filmRoutes())
    .route('/', passageStreamRoutes(world))

const appService = (world: World) =>
  new Hono()
    .use(requireKey(SOCIETY_KEY))
    .route('/', accountRoutes(world))
    .route('/', linkedAccountRoutes(world))
    .route('/', annotationRoutes(world))
    .route('/', verseRoutes())
    .route('/', librarySearchRoutes(world))
    .route('/', discoverRoutes(world))
    .route('/', playlistRoutes(world))
    .route('/', planRoutes(world))
    .route('/', passageFileRoutes(world))

export function createApp(appUrl: string) {
  const world = createWorld()
  const pushListeners: PushListeners = new Set()

  return (
    new Hono<{ Bindings: HttpBindings }>({ strict: false })
      .onError(respondWithError)
      // The control routes come before the middleware, so CORS headers, logging and rules skip
      // them.
      .route('/control', controlRoutes(world, pushListeners))
      .use(logRequests(world), allowBrowsers, applyRules(world))
      .route('/hlx/api', contentPlatform(world))
      .route('/society/api', appService(world))
      .route('/media', mediaRoutes(world))
      .route('/', linkRoutes(world, appUrl))
      .route('/outside', reportRoutes(world))
      .route('/outside', pageRoutes())
      .route('/outside/push', pushRoutes(world, pushListeners))
      .route('/outside/sign-in', signInRoutes(world, appUrl))
      .all('*', (c) => fail(404, `There is no ${c.req.method} ${c.req.path}.`))
  )
}
