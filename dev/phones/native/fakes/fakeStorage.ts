import type { Bridge } from '../bridge'
import { Emitter } from '../Emitter'

/** The secure store, and as much of SQLite as its key-value store uses. */
export function fakeStorage(bridge: Bridge) {
  const values = bridge.keep('values', new Map<string, string>())
  const secrets = bridge.keep('secrets', new Map<string, string>())
  const done = async () => undefined

  function execute(sql: string, key: string, value: string) {
    if (sql.includes('user_version')) return [1]
    if (sql.startsWith('INSERT')) values.set(key, value)
    else if (sql.startsWith('DELETE')) values.delete(key)
    else if (values.has(key)) return [values.get(key)]
    return []
  }

  class NativeStatement extends Emitter {
    sql = ''
    finalizeAsync = done
    resetAsync = done

    async getColumnNamesAsync() {
      return [this.sql.includes('user_version') ? 'user_version' : 'value']
    }
    async stepAsync() {
      return null
    }
    async runAsync(_database: unknown, params: Record<0 | 1, string>) {
      const firstRowValues = execute(this.sql, params[0], params[1])
      return { changes: 1, lastInsertRowId: 1, firstRowValues }
    }
  }

  class NativeDatabase extends Emitter {
    initAsync = done
    execAsync = done
    closeAsync = done

    async prepareAsync(statement: NativeStatement, sql: string) {
      statement.sql = sql
    }
  }

  bridge.addExpoModule('ExpoSQLite', {
    defaultDatabaseDirectory: '/databases',
    NativeDatabase,
    NativeStatement,
  })
  bridge.addExpoModule('ExpoSecureStore', {
    getValueWithKeyAsync: async (key: string) => secrets.get(key) ?? null,
    setValueWithKeyAsync: async (value: string, key: string) => void secrets.set(key, value),
    deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
  })

  return { values, secrets }
}
