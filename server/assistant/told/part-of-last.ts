// "۳۰۰ تومنش لباس بود", "spent 120k of it on lunch", "نصفشو مامانم داد": a part of the money that was told just before, and no second
// payment.
import { accountsNamed } from '../books/usual.ts';
import { hear } from '../ear/hear.ts';
import { type Mark, type Meant, type Next, type SlotName, sums, textOfMarks } from '../form.ts';
import { changed, isWrittenOver } from '../going-on.ts';
import { asksForPart } from '../referring-words.ts';
import { replaced } from '../replaced.ts';
import type { Talk } from '../reply.ts';
import { isOfSum, isSum, nearestSum, percentOf, readCount, shareOf } from '../slots/money.ts';
import { namesNothing, Slots } from '../slots/slots.ts';
import { isPerson } from './card.ts';
import { isPaidBy, isPaidByMe, isUnpaid, promises } from './direction.ts';

export interface Part {
  readonly meant: Meant;
  readonly next?: Next | null;
}

/** "نصها", and "half" */
const half = /^(?:half|نصف?(?:ه|ها))$/iu;
const telling: readonly SlotName[] = ['what', 'who', 'account'];
/** There the money is at hand afterwards. */
const cameIn = /^t\.(?:transfer|income|sold|refund|got_back)$/;
/** Whatever else was heard, such as money put aside of it, is told anew. */
const ofPayment =
  /^(?:t\.(?:expense|income|got_back|paid_back|lent|borrowed|refund|nothing|transfer)|d\.(?:edit|delete)|shared\.bill|same)$/;
/** "نصفش مال مامان بود، پولشو داد" */
const theyGave = /(?<!\p{L})(?:داد|paid|gave|عطان[يى]|دفعت?)[\s.!]*$/iu;
const ofGiver = /^t\.(?:income|got_back|lent|borrowed|refund|nothing)$/;

/** "أعطاني خصم ٢٠٠", but "با تخفیف شد ۹۰۰" */
const isDiscount = (text: string): boolean =>
  /تخفیف|خصم|discount|\boff\b/iu.test(text) && !/(?<!\p{L})(?:شد|صار|بود|came|was)(?!\p{L})/iu.test(text);

/** "اتنين منهم", "two of them", "دو تاش", "یکیش" */
const someOf =
  /(\S+)\s+(?:منهم|منها|of (?:them|those))(?!\p{L})|(یک(?=یش)|\S+(?=\s?تاش))\S*(?:\s?تاش)?(?:ون|و)?(?!\p{L})/iu;

/** Undefined where no part was said: "کفش ۲۰۰" was paid, too. */
function partIn(text: string, marks: readonly Mark[], whole: number, slots: Slots): number | undefined {
  const isPart = (said: string) => isOfSum(said) || half.test(said) || asksForPart(text) || isDiscount(text);
  const words = text.split(/[\s،,]+/);
  const off = isDiscount(text) ? percentOf(text) : undefined;
  if (off) return whole * off;
  // "A third of it" is said in two.
  const share = words
    .flatMap((word, at) => [word, `${word} ${words[at + 1]}`])
    .find((said) => shareOf(said) !== undefined && isPart(said));
  const sum =
    marks.find(({ slot, said }) => sums.includes(slot) && isSum(said))?.said ??
    words.find((word) => isSum(word) && !/تا/u.test(word) && !share?.includes(word));
  const [, some = '', few = some] = someOf.exec(text) ?? [];
  const [count, all] = [isSum(few) ? readCount(few).value : 0, slots.count() ?? 0];
  if (count > 0 && count < all) return (whole * count) / all;
  if (!sum) return share ? whole * shareOf(share)! : undefined;
  const money = isPart(sum) ? slots.with([{ slot: 'amount', said: sum }]).money() : undefined;
  const rials = money?.rials ? nearestSum(money, whole) : undefined;
  // "Sorry, 1.2, they took off the dessert": nobody gives most of it back.
  return rials && isDiscount(text) && rials > whole / 2 ? undefined : rials;
}

export function partOfLast(text: string, { listener, last }: Talk): Part | undefined {
  const { meant, facts, ask } = last?.meant ?? {};
  const whole = facts?.rials;
  const isPaid = meant?.form === 't.expense';
  if (!last || !meant || !whole || ask || !(isPaid || cameIn.test(meant.form)) || /[؟?]\s*$/.test(text)) return;
  const heard = hear(text, meant.form);
  const [{ form }] = heard.forms as [(typeof heard.forms)[number]];
  const slots = new Slots(listener, meant.marks);
  const rials =
    ofPayment.test(form) && !promises(text) && !isUnpaid(text)
      ? partIn(text, heard.marksFor('t.expense'), whole, slots)
      : undefined;
  if (!rials || rials >= whole) return;
  const sumOf = (some: number): Mark => ({ slot: 'amount', said: listener.basis.money.ofRials(some) });
  const saidIn = (slot: SlotName) => [...meant.marks, ...(facts.shown ?? [])].find((mark) => mark.slot === slot)?.said;
  // Whatever was moved nowhere else was taken out as cash.
  const place = meant.form === 't.transfer' ? (saidIn('to') ?? 'نقد') : saidIn('account');
  const from: readonly Mark[] = place ? [{ slot: 'account', said: place }] : [];
  const target = isPaid || form !== 't.transfer' ? undefined : heard.marksFor(form).find(({ slot }) => slot === 'to');
  if (target) return { meant: { form, marks: [...from, target, sumOf(rials)] } };
  const isGiven = ofGiver.test(form);
  const marks = heard
    .marksFor(isGiven ? form : 't.expense')
    .filter(({ slot, said }) => telling.includes(slot) && !shareOf(said) && !namesNothing(said));
  const person = marks.length > 0 ? undefined : text.split(/[\s،,]+|(?<=\sل)(?=\p{L}{3})/u).find(isPerson);
  const named: readonly Mark[] = person ? [{ slot: 'who', said: person }] : marks;
  const isBack = form === 't.refund' || form === 't.got_back';
  const isLess = isPaid && isDiscount(text);
  // "نصفشو دادم، بقیه‌ش ماه بعد": only that has been paid.
  const kept = { ...meant, marks: meant.marks.filter(({ slot }) => !sums.includes(slot)) };
  if (named.length === 0 && isPaid && !isBack && isPaidByMe(text))
    return { meant: changed(last, kept, [sumOf(rials)]) };
  if (named.length === 0 && !(isPaid && isBack) && !isLess) return;
  const has = (slot: SlotName) => named.some((mark) => mark.slot === slot);
  const account = has('account') ? [] : from;
  if (!isPaid)
    return has('what') ? { meant: { form: 't.expense', marks: [...named, ...account, sumOf(rials)] } } : undefined;
  const { basis } = listener;
  // "بیمه ۳ تومنش رو داد" names who gave it, too.
  const giver = named.find(
    ({ slot, said }) =>
      ((isGiven && (slot === 'who' || isBack)) || isPaidBy(text, said) || (isPerson(said) && theyGave.test(text))) &&
      accountsNamed({ basis, slots }, said).length === 0,
  );
  const rest = sumOf(whole - rials);
  const first: Meant =
    last.isSaved && !isWrittenOver(last) ? { form: 'd.edit', marks: [rest] } : changed(last, kept, [rest]);
  if (giver || named.length === 0 || isLess) return { meant: first };
  const others = replaced(kept.marks, [...named, sumOf(rials)]);
  return { meant: first, next: { text: textOfMarks(others), meant: { form: meant.form, marks: others } } };
}
