// "بنزین ۲۰۸ تومنی ثبت شده؟": who asks that wants no second record of it.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { asksIfTwice, isRecordedByName, whetherTwice } from './by-name.ts';
import { linkTo, titleOf } from './naming.ts';
import { pickOf } from './pick.ts';
import { type Entry, entriesOf, type Flow, type Query } from './query.ts';

const written = /(?:ثبت|وارد|یادداشت|نوشته)\s?(?:شد|کرد|هست|نشد|نکرد)|(?:^|\s)(?:نوشتم|ننوشتم)(?:ش|\s|؟|$)/u;
const wonders = /[؟?]|یا نه|مگ[هر]?\s|(?:شده|نشده)\s*$/u;

/** It is asked of a name alone. */
const byName = /\sثبت شده[؟?]\s*$/u;

/** "چه خرج‌هایی ثبت شده؟" wants them told. */
const which = /(?<!\p{L})(?:چه|چی|چیا|کدوم|کدام)(?!\p{L})/u;

export const asksIfRecorded = ({ text, amounts, counts }: Pick<Reading, 'text' | 'amounts' | 'counts'>): boolean =>
  (byName.test(text) && !which.test(text)) ||
  (amounts.length + counts.length > 0 && written.test(text) && wonders.test(text));

const lately = 90;
const near = 0.1;
const thousand = 10_000;

export function isRecorded(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, now, language, recordsOf } = basis;
  const [amount, ...others] = reading.amounts;
  // "۲۰۸ بنزین" is in thousands.
  const [count] = reading.counts.filter(({ unit }) => unit === '');
  const meant = amount ? [amount.rials ?? 0, ...amount.unclear] : count ? [count.value * thousand] : [];
  if (!asksIfRecorded(reading) || others.length > 0) return;
  if (meant.length === 0) return isRecordedByName(question);
  const period = question.period ?? { from: startOfDay(now, -lately), to: startOfDay(now, 1) };
  const found = (['hazine', 'daramad'] as const).flatMap((flow: Flow) => {
    const picks = question.pieces.flatMap((piece) => pickOf(question, piece, flow) ?? []);
    if (question.pieces.length > 0 && picks.length === 0) return [];
    const query: Query = { basis, flow, picks, without: [], least: 0, most: Number.POSITIVE_INFINITY };
    const isMeant = ({ rials }: Entry) => meant.some((one) => Math.abs(rials - one) <= one * near);
    return entriesOf(query, period)
      .filter(isMeant)
      .map((entry) => ({ entry, query }));
  });
  question.takeAll();
  const [first] = found;
  // "نونوایی ۸۰ هزاری دو بار ثبت شده؟"
  if (first && asksIfTwice(reading.text))
    return whetherTwice(
      basis,
      found.map(({ entry }) => entry),
      first.query,
    );
  const distance = ({ rials }: Entry) => Math.min(...meant.map((one) => Math.abs(rials - one)));
  const nearest = found.toSorted((a, b) => distance(a.entry) - distance(b.entry))[0];
  if (!first || !nearest)
    return { text: t('نه، چنین چیزی ثبت نشده است.', 'No, nothing like that is recorded.', 'لا، لم يُسجَّل شيء كهذا.') };
  const { entry, query } = nearest;
  const { transaction, rials } = entry;
  const account = recordsOf('hesab-banki', HesabBanki).find(({ id }) => id === transaction.hesabBankiId)?.name ?? '';
  const [name, sum, day] = [
    titleOf(basis, entry),
    money.ofRials(rials),
    formatJalaliDateShort(transaction.tarikh!, now, language),
  ];
  return {
    text: t(
      `بله، ثبت شده است: «${name}»، ${sum}، ${day}، «${account}».`,
      `Yes, it is recorded: “${name}”, ${sum}, on ${day}, “${account}”.`,
      `نعم، مسجل: «${name}»، ${sum}، في ${day}، «${account}».`,
    ),
    about: [transaction.id],
    links: [linkTo(query, { kind: 'span', name: '', ...period }, [entry])],
  };
}
