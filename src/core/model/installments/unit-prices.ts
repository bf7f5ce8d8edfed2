// What a unit of value, such as a gram of gold, cost over time.
import { dayMs } from '../day-number.ts';
import type { When } from '../jalali.ts';

export interface DatedPrice {
  readonly date: When;
  readonly price: number;
}

/** An older or newer price says nothing about a day. */
const nearDays = 21;

export class UnitPriceHistory {
  /** The oldest first. */
  readonly #points: readonly { readonly time: number; readonly price: number }[];

  constructor(prices: readonly DatedPrice[] = []) {
    this.#points = prices
      .map(({ date, price }) => ({ time: +new Date(date), price }))
      .filter(({ time, price }) => Number.isFinite(time) && Number.isFinite(price) && price > 0)
      .sort((a, b) => a.time - b.time);
  }

  /** The price of the nearest day; null when there is none within three weeks. */
  priceNear(when: When): number | null {
    const time = +new Date(when);
    const after = this.#indexFrom(time);
    const distance = (index: number) => Math.abs((this.#points[index]?.time ?? Number.POSITIVE_INFINITY) - time);
    const nearest = distance(after - 1) <= distance(after) ? after - 1 : after;
    return distance(nearest) < nearDays * dayMs ? this.#points[nearest]!.price : null;
  }

  firstFrom(when: When): { readonly date: Date; readonly price: number } | null {
    const point = this.#points[this.#indexFrom(+new Date(when))];
    return point ? { date: new Date(point.time), price: point.price } : null;
  }

  /** The place of the first price at that time or later. */
  #indexFrom(time: number): number {
    let low = 0;
    let high = this.#points.length;
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.#points[middle]!.time < time) low = middle + 1;
      else high = middle;
    }
    return low;
  }
}
