import { configureStore } from '@reduxjs/toolkit'

import { setUpLocalServices } from '@dev/testing/localServices'

import { queryCacheMiddleware, queryCacheReducer } from './queryCache'

setUpLocalServices()

it('runs a query that is the first action after the queries have attached themselves', async () => {
  const store = configureStore({
    reducer: { rtkHlxApi: queryCacheReducer },
    middleware: (defaults) => defaults().concat(queryCacheMiddleware),
  })
  const { rtkHlxApi } = await import('./rtkHlxApi')

  const query = rtkHlxApi.endpoints.getLanguages.initiate({ limit: 2 })
  expect((await store.dispatch(query).unwrap()).data).toHaveLength(2)
  store.dispatch(rtkHlxApi.util.resetApiState())
})
