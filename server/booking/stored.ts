/** What a sign-on lets its holder do on the platform's pages. */
export interface Visit {
  platform: string;
  userId: number;
  /** The document to book for. Without it the visitor only looks at their orders. */
  header_id?: number;
  line_id?: number;
}

export interface LineOrder {
  platform: string;
  userId: number;
  order_num: string;
  header_id: number;
}

export interface BookingState {
  /** By the secret that the pages' addresses and forms carry. */
  visits: Map<string, Visit>;
  /** By line id. */
  orders: Map<number, LineOrder>;
}
