export interface StoreReview {
  /** Opens the app's page in the phone's store, or its web page; tells whether one opened. */
  open(): Promise<boolean>
}
