import { randomBytes } from 'node:crypto'

import type { LoggedRequest } from './control/requestLog'
import type { Rule } from './control/rules'
import { lazy } from './lazy'
import type { Grant, Person } from './outside/identity'
import type { Link } from './outside/links'
import { sampleAnnotations } from './samples/annotations'
import { sampleLinks } from './samples/links'
import { samplePlans } from './samples/plans'
import { samplePlaylists } from './samples/playlists'
import { sampleUsers } from './samples/users'
import type { Annotations, Plan, Playlist, User } from './society/records'

/** Everything that one running instance can change. */
export interface World {
  /** Ids of new records; they begin above those of the samples. */
  nextId(): number
  users: Map<number, User>
  /** Made on first use, because the samples quote a Bible. */
  annotations: () => Annotations
  playlists: Map<number, Playlist>
  plans: Map<number, Plan>
  links: Map<string, Link>
  deviceTags: Map<string, Record<string, string>>
  signIn: {
    signingKey: Buffer
    grants: Map<string, Grant>
    accessTokens: Map<string, Person>
    namedByApple: Set<string>
  }
  outbox: { analytics: object[]; chat_messages: object[]; password_emails: object[] }
  requests: LoggedRequest[]
  rules: Rule[]
  offline: boolean
  shortAudio: boolean
}

const byId = <T extends { id: number }>(records: T[]) =>
  new Map(records.map((record) => [record.id, record]))

export function createWorld(): World {
  let lastId = 100_000
  return {
    nextId: () => ++lastId,
    users: byId(sampleUsers()),
    annotations: lazy(sampleAnnotations),
    playlists: byId(samplePlaylists()),
    plans: byId(samplePlans()),
    links: sampleLinks(),
    deviceTags: new Map(),
    signIn: {
      signingKey: randomBytes(32),
      grants: new Map(),
      accessTokens: new Map(),
      namedByApple: new Set(),
    },
    outbox: { analytics: [], chat_messages: [], password_emails: [] },
    requests: [],
    rules: [],
    offline: false,
    shortAudio: false,
  }
}
