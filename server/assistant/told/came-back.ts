// "رجعت لي نصهم اليوم", "یک تومنش برگشت", "کنسل شد پولشو پس دادن": what was just told came back, in whole or in part, whether it was
// written down or not. What it was says in which direction the money went.
import { type Heard, hear } from '../ear/hear.ts';
import { type Mark, type Meant, markOf, type SlotName, sums } from '../form.ts';
import { isCard } from '../going-on.ts';
import type { Talk } from '../reply.ts';
import { isSum, nearestSum, shareOf, sumsIn } from '../slots/money.ts';
import { namesNothing, Slots } from '../slots/slots.ts';
import { isPaidByMe, isYetToCome, namedPayer } from './direction.ts';

const returnOf: Readonly<Record<string, string>> = {
  't.expense': 't.refund',
  't.lent': 't.got_back',
  't.borrowed': 't.paid_back',
};
const isReturn = (form: string) => /^t\.(?:refund|got_back|paid_back)$/.test(form);
const surely = 0.6;
const naming: readonly SlotName[] = ['what', 'what2', 'who', 'who2'];

type Before = NonNullable<Talk['last']>;
/** While the person may still choose, no turn holds what was meant. */
const ofReadings: Before = { id: '-', meant: { facts: {} } };

/** How surely it was heard as one of these. */
export const shareAmong = ({ forms }: Heard, isMeant: (form: string) => boolean): number =>
  forms.reduce((sum, { form, share }) => (isMeant(form) ? sum + share : sum), 0);

const gives = /^\s+(?:gave|returned|refunded|sent|پس|برگردوند|برگرداند|رج[ّ]?ع|رد)/iu;

/** What came back tells whether it had been given or lent. */
function toldBefore({ last, open = [] }: Talk, heardAs: string): Meant | undefined {
  if (open.length === 0) return last?.meant.meant;
  const [only, ...others] = open.filter(({ form }) => returnOf[form] === heardAs);
  return others.length === 0 ? only : undefined;
}

/** @returns as the last one, too, what was meant among those that the person could choose */
export function cameBack(text: string, talk: Talk): { readonly meant: Meant; readonly last: Before } | undefined {
  const { listener, open = [] } = talk;
  const last = open.length > 0 ? ofReadings : talk.last;
  if (!last || last.meant.ask || /[؟?]\s*$/.test(text) || isYetToCome(text)) return;
  const written = sumsIn(text).map(({ from, to }) => text.slice(from, to));
  const slots = new Slots(listener, []);
  const heard = hear(text, last.meant.meant?.form ?? open[0]?.form);
  // What goes on with something told, and is no question, is told, too.
  const share = shareAmong(heard, isReturn) / shareAmong(heard, isCard);
  const [{ form: heardAs }] = heard.forms as [(typeof heard.forms)[number]];
  const before = share > surely && isReturn(heardAs) ? toldBefore(talk, heardAs) : undefined;
  // Money that was just given to somebody bought nothing.
  const isGift = before?.form === 't.expense' && !before.marks.some(({ slot }) => slot === 'what');
  const form = before && (isGift ? 't.got_back' : returnOf[before.form]);
  if (!before || !form || (form === 't.got_back' && isPaidByMe(text))) return;
  // "پولشو امیر داد" tells who paid for the kebab.
  if (form === 't.refund' && namedPayer(text)) return;
  const isKnown = ({ said }: Mark) =>
    namesNothing(said) ||
    before.marks.some((old) => old.said.includes(said) || said.includes(old.said) || slots.isCalled(old.said, said));
  const own = heard.marksFor(heardAs);
  // Another person or another thing has a story of its own.
  // "The bakery gave 50k back", of a cake
  const isGiver = ({ said }: Mark) => gives.test(text.slice(text.indexOf(said) + said.length));
  const isOther = (mark: Mark) =>
    naming.includes(mark.slot) && !isKnown(mark) && shareOf(mark.said) === undefined && !isGiver(mark);
  // "He paid back 2", of five million
  const heardSums = own.filter((mark) => sums.includes(mark.slot) && isSum(mark.said));
  const said = written.length > 0 ? written : heardSums.map((mark) => mark.said);
  if (own.some(isOther) || said.length > 1) return;
  const words = text.split(/[\s،,]+/);
  const whole = last.meant.facts.rials ?? slots.with(before.marks).money()?.rials;
  const part = words.flatMap((word) => shareOf(word) ?? [])[0] ?? 1;
  const money = said[0] ? slots.with([{ slot: 'amount', said: said[0] }]).money() : undefined;
  const rials = whole && (money?.rials ? nearestSum(money, whole) : whole * part);
  // "She gave me the 6.5 million, too", after a coffee for 420k
  if (whole && rials && rials > whole) return;
  const sum = rials ? listener.basis.money.ofRials(rials) : said[0];
  const amount = sum ? markOf('amount', sum) : before.marks.filter(({ slot }) => sums.includes(slot));
  // "نصهم اليوم" came back today.
  const day = slots.dayIn(words.filter((word) => shareOf(word) === undefined).join(' '));
  const heardPlaces = own.filter(({ slot }) => slot === 'account');
  const place = heardPlaces.length > 0 ? undefined : slots.accountIn(text);
  const places = place ? markOf('account', place) : heardPlaces;
  // Whatever was no loan comes back to where it was paid from.
  const isPlace = (slot: SlotName) => slot === 'account' && (isGift || form === 't.refund') && places.length === 0;
  const shown = before.marks.some(({ slot }) => slot === 'account') ? [] : (last.meant.facts.shown ?? []);
  const kept = [...before.marks, ...shown].filter(({ slot }) => naming.includes(slot) || isPlace(slot));
  const marks = [...kept, ...places, ...amount, ...markOf('when', day)];
  return { meant: { form, marks }, last: { ...last, meant: { ...last.meant, meant: before } } };
}
