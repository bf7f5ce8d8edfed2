// The account that gives or gets the money of something else that is written down, such as a deposit or a purchase.
export interface Booking {
  readonly accountId: string | null;
  readonly categoryId: string | null;
}

export const unchosen: Booking = { accountId: null, categoryId: null };

/** Whoever wants the money recorded wants it to leave an account, or to come to one. */
export const lacksAccount = (booking: Booking | null): boolean => booking !== null && !booking.accountId;
