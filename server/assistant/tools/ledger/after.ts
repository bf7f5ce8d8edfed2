// What is asked after a payment that was told of and is not saved yet.
import type { Basis } from '#server/features/plan/basis.ts';
import type { Reading } from '../../reading.ts';
import type { Saying } from '../things/asked.ts';
import { saidWith } from '../things/thing.ts';
import type { Entry } from './entries.ts';

/** As much as may have been paid of it; undefined where nothing was told of that. */
function paidIn({ amounts, words, text }: Reading, { left }: Entry): number | undefined {
  const isTold = !/[؟?]/.test(text) && words.some(({ word }) => /^(?:داد|ریخت|پرداخت|واریز|زد)/.test(word));
  const [amount] = isTold ? amounts : [];
  return amount && [amount.rials ?? 0, ...amount.unclear].findLast((rials) => rials > 0 && rials <= left);
}

/** "الان چقدش موند؟", "پس دیگه باهاش بی‌حسابیم؟" */
export function afterPayment(
  { t, money }: Basis,
  before: Reading,
  entry: Entry,
  sayings: readonly Saying[],
): string | undefined {
  const isOfSteps = saidWith(sayings, 'steps', 'howMany').length > 0;
  const paid = saidWith(sayings, 'left', 'even').length > 0 && !isOfSteps ? paidIn(before, entry) : undefined;
  if (!paid) return;
  const [rest, { title }] = [money.ofRials(entry.left - paid), entry.thing];
  return paid === entry.left
    ? t(
        `آن پرداخت را که ثبت کنی، با ${entry.name} بی‌حسابی.`,
        `Once you have saved that payment, you and ${entry.name} are even.`,
        `بعد حفظ تلك الدفعة لا يبقى حساب مع ${entry.name}.`,
      )
    : t(
        `آن پرداخت را که ثبت کنی، ${rest} از ${title} می‌ماند.`,
        `Once you have saved that payment, ${rest} of ${title} is left.`,
        `بعد حفظ تلك الدفعة يبقى ${rest} من ${title}.`,
      );
}
