export interface StoreReview {
  /** Opens the app's page in the phone's store, or its web page; resolves to whether one opened. */
  open(): Promise<boolean>
}
