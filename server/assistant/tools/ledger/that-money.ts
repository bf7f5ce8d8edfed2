// "اگه رضا پولشو پس بده میتونیم چک مبل رو ازش بدیم؟": whether what somebody owes us is enough for something.
import type { OpenDue } from '#core/model/dues.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { meaningsOf } from '../../lexicon/same-words.ts';
import type { Reading } from '../../reading.ts';
import { sumOfDues } from '../due-query.ts';
import type { Entry } from './entries.ts';

export const isOutOfDebt = /(?<!\p{L})(?:ازش|باهاش|(?:با|از) (?:ا[وی]ن|آن|هم[وا]ن) پول)(?!\p{L})/u;
/** "پول رضا برای چک مبل کافیه؟", "اگه رضا پولشو بده به چک مبل میرسه؟" */
const isEnough =
  /(?<!\p{L})(?:پول|طلب|قرض)\S*(?!\p{L}).*(?<!\p{L})(?:کافی|بس|کفاف|جواب|پوشش|می[\s\u200c]?رسه)(?:ه|ست)?(?!\p{L})/u;

export function coveredByDebt(
  basis: Basis,
  { words, text }: Reading,
  all: readonly Entry[],
  payment: Entry,
  due: OpenDue,
): string | undefined {
  if (!isOutOfDebt.test(text) && !isEnough.test(text)) return;
  // "چک رضا" is no debt of his.
  const isNamed = ({ called }: Entry) =>
    words.some(({ word }, at) => meaningsOf(word).some((one) => called.has(one)) && words[at - 1]?.word !== 'چک');
  const owed = all.filter((entry) => entry.kind !== 'cheque' && entry.flow === 'in' && entry.isOpen && isNamed(entry));
  const [first] = owed;
  if (!first) return;
  const { t, money } = basis;
  const [has, needed] = [owed.reduce((sum, { left }) => sum + left, 0), sumOfDues(basis, [due])];
  const [sum, rials, apart] = [has, needed, Math.abs(has - needed)].map((one) => money.ofRials(one));
  const [who, title] = [first.who ?? first.name, payment.thing.title];
  return has < needed
    ? t(
        `نه، ${apart} کم است: «${who}» ${sum} بدهکار است و ${title} ${rials} است.`,
        `No, ${apart} would be missing: “${who}” owes you ${sum}, and ${title} comes to ${rials}.`,
        `لا، ينقص ${apart}: «${who}» مدين لك بـ${sum}، و${title} ${rials}.`,
      )
    : t(
        `بله، ${apart} هم می‌ماند: «${who}» ${sum} بدهکار است و ${title} ${rials} است.`,
        `Yes, and ${apart} would be left: “${who}” owes you ${sum}, and ${title} comes to ${rials}.`,
        `نعم، ويبقى ${apart}: «${who}» مدين لك بـ${sum}، و${title} ${rials}.`,
      );
}
