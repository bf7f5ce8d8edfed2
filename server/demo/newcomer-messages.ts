// What the bank of somebody new wrote before they came, so that the reading of bank messages can be tried in a browser.
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import type { BankSms } from './bank-messages.ts';

/** Every so many days, since so many days; below 0 for rials that went out. */
type Habit = readonly [every: number, since: number, hour: number, rials: number, purpose: string];

const habits: readonly Habit[] = [
  [30, 4, 9, 270_000_000, 'واریز حقوق'],
  [30, 6, 10, -145_000_000, 'انتقال بابت اجاره'],
  [7, 2, 18, -9_350_000, 'خرید از سوپرمارکت'],
  [6, 1, 8, -650_000, 'خرید از نان سنگک'],
  [11, 3, 20, -6_800_000, 'خرید از رستوران'],
  [15, 5, 12, -1_500_000, 'خرید از پمپ بنزین'],
  [29, 8, 17, -3_120_000, 'خرید از داروخانه'],
  [30, 12, 13, -2_450_000, 'پرداخت قبض برق'],
];

const daysBack = 90;
const balanceNow = 304_000_000;
const address = 'BANK MELLI';
const digits = (rials: number) => rials.toLocaleString('en-US');

/** The last three months, the oldest first. */
export function messagesOfNewcomer(now = Date.now()): readonly BankSms[] {
  const movements = habits
    .flatMap(([every, since, hour, rials, purpose]) =>
      Array.from({ length: Math.ceil((daysBack - since) / every) }, (_, time) => {
        const at = +startOfDay(now, -since - time * every) + (hour / 24) * dayMs;
        return { at, rials, purpose };
      }),
    )
    .sort((a, b) => b.at - a.at);
  let held = balanceNow;
  return movements
    .map(({ at, rials, purpose }) => {
      const body = `${purpose}\nمبلغ ${digits(Math.abs(rials))} ریال\nمانده ${digits(held)} ریال`;
      held -= rials;
      return { address, body, date: new Date(at).toISOString() };
    })
    .reverse();
}
