// "اگه کم بیاد از کدوم حساب بیارم؟", "۵ تومن از حقوق امیر بیار": what another account has for the one that was spoken of.
import { asTold } from '../as-told.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, goingOnWith, isAnswered, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { accountsOf, linkTo } from '../tools/accounts.ts';
import { readFor } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { firstOf } from './roads.ts';
import { typed } from './told.ts';

/**
 * Carries on a talk about balances or dues by finding money on another account, proposing a
 * transfer, or telling what was spent. Most roads need the account spoken of before, which
 * accountSaid finds by reading the earlier questions again, since the new message often says only
 * "there" or "from it". A transfer is not built by hand: its sum and accounts are written into a
 * plain sentence that is then understood like any other, so it passes through the same proposal as
 * one that was typed. Each road gives undefined when the message does not fit.
 */
const bringing = '(?:بیار|بیاور|بردار|بریز|بکش|منتقل|انتقال|جابجا|جابه|جور|جبران|تامین|تأمین|پر\\s)';
const fromWhich = new RegExp(`(?:کد(?:و|ا)م\\s(?:حساب|کارت|بانک)|(?:از\\s)?کجا)(?!\\p{L}).*${bringing}`, 'u');
const ofMoney = /^(?:balances|dues|dues_covered|cheques|cheques_covered|ledger|thing|runs_short|late)$/;

/** The account of which one spoke, the last first. */
function accountSaid(talk: Talk, last: Spoken): string | undefined {
  for (const text of [last.turn.question, ...last.turn.before.toReversed()]) {
    const said = readFor(talk.listener, text);
    const account = said.pieces.find((piece) => isAccount(said, piece));
    const named = [...(account?.named ?? []), ...(account?.parts ?? [])].find(({ kind }) => kind === 'account');
    if (named) return named.name;
  }
}

function fillFrom(talk: Talk, { text, pieces, times, amounts }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = fromWhich.test(text) && ofMoney.test(last.turn.intent ?? '');
  if (!isAsked || pieces.length + times.length + amounts.length > 0) return;
  // What was advised there is still the answer.
  const told = (givenAt(talk)?.answer?.text ?? '').replace(/از «[^»]*» به آن بریز/gu, '');
  const { basis } = talk.listener;
  const { t } = basis;
  const lacking = accountSaid(talk, last);
  // An account qualifies only with money on it. Cash, the account that lacks money, those the
  // answer already named and those in dollars are passed over.
  const others = accountsOf(basis).filter(
    ({ name, noe, rials, currencyId }) =>
      rials > 0 && noe !== 'cash' && name !== lacking && !told.includes(`«${name}»`) && !currencyId?.startsWith('usd'),
  );
  const [daily, savings] = [others.find(({ noe }) => noe !== 'deposit'), others.find(({ noe }) => noe === 'deposit')];
  // An everyday account comes before a deposit, which is then offered as a second source. With
  // deposits alone, the first of them is the only suggestion.
  const [first, second] = daily ? [daily, savings] : [savings, undefined];
  if (!first) return;
  const more = second
    ? t(
        ` در «${second.name}» هم ${second.balance} هست.`,
        ` “${second.name}” holds ${second.balance}, too.`,
        ` وفي «${second.name}» أيضًا ${second.balance}.`,
      )
    : '';
  const answer = t(
    `از «${first.name}»: در آن ${first.balance} هست.${more}`,
    `From “${first.name}”, which holds ${first.balance}.${more}`,
    `من «${first.name}»، ففيه ${first.balance}.${more}`,
  );
  return goingOnWith(last, 'balances', { text: answer, links: [linkTo(first)] });
}

const bring = /(?<!\p{L})(?:بیار|بیاور|بریز|منتقل|انتقال|بفرست)/u;
const fromIt = /(?<!\p{L})از\s/u;
/**
 * Words such as "there" do not count as a destination, because they point to the account spoken of
 * before.
 */
const intoIt = /(?<!\p{L})(?:به|تو|توی)\s(?!(?:اون|اونجا|آن|همون|اینجا)(?!\p{L}))/u;

/** "باشه ۵ تومن از حقوق امیر بیار", "بریز 10 ملی" after what lies on another account. */
function movedThere(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts, counts } = reading;
  const [piece, ...others] = pieces;
  const [figure, ...more] = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  const isFrom = fromIt.test(text);
  // With its unit the other way is understood as it stands.
  const isMoved = bring.test(text) && !isAskedIn(text) && (isFrom ? !intoIt.test(text) : amounts.length === 0);
  if (!isMoved || !piece || !figure || others.length + more.length + times.length > 0) return;
  const named = isAccount(reading, piece) ? piece.named.find(({ kind }) => kind === 'account')?.name : undefined;
  const spoken = named && ofMoney.test(last.turn.intent ?? '') ? accountSaid(talk, last) : undefined;
  if (!named || !spoken || named === spoken) return;
  // An amount uses its last unclear reading if there is one, and a bare number means millions of
  // tomans: 5 becomes 50,000,000 rials, which at 10 rials to the unit is written as 5,000,000.
  const rials = 'rials' in figure ? (figure.unclear.at(-1) ?? figure.rials ?? 0) : figure.value * million;
  const sum = Math.round(rials / talk.listener.hearing.homeRials);
  // The named account is the source after "from" and the target otherwise; the one spoken of takes
  // the other side.
  const [from, to] = isFrom ? [named, spoken] : [spoken, named];
  const outcome = asTold(talk.db, talk.listener, `${sum} تومان انتقال از «${from}» به «${to}»`);
  return outcome?.answer?.action && { ...outcome, said: [] };
}

const intoThat = /(?<!\p{L})(?:توش|بهش|روش|تو(?:ی)? (?:اون|همون)|به (?:اون|همون|آن))(?!\p{L})/u;

/** "۲ تومن بریز توش" after which account has least. */
function putInto(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts, counts } = reading;
  const isPut = intoThat.test(text) && bring.test(text) && !isAskedIn(text) && ofMoney.test(last.turn.intent ?? '');
  const [figure, ...others] = [...amounts, ...counts.filter(({ unit }) => unit === '')];
  if (!isPut || !figure || others.length + times.length + pieces.length > 0) return;
  const told = givenAt(talk)?.answer?.text ?? '';
  // The target is read from the last answer by the account names in it, and two or more of them
  // would make "into it" ambiguous.
  const [account, ...more] = accountsOf(talk.listener.basis).filter(({ name }) => told.includes(name));
  if (!account || more.length > 0) return;
  // Nobody moves two tomans, nor five hundred.
  const thousands = 'rials' in figure ? 1 : figure.value < 100 ? million : million / 1000;
  const rials = 'rials' in figure ? (figure.unclear.at(-1) ?? figure.rials ?? 0) : figure.value * thousands;
  const anew = `${Math.round(rials / talk.listener.hearing.homeRials)} تومان به ${account.name} منتقل کن`;
  const outcome = talk.askedAt([], anew);
  return isAnswered(outcome) ? { ...outcome, said: [anew] } : undefined;
}

const spentOfIt = /^(?:و\s)?(?:چقد|چقدر|چند)ش\s(?:خرج|مصرف|رفت)/u;

/** "چقدش خرج شد این ماه" after what lies on an account. */
function spentFromIt(talk: Talk, reading: Reading, last: Spoken): Outcome | undefined {
  const { text, pieces, times, amounts } = reading;
  const isAsked = last.turn.intent === 'balances' && spentOfIt.test(text) && pieces.length + amounts.length === 0;
  const name = isAsked ? accountSaid(talk, last) : undefined;
  // Unless exactly one time is named, the question is about this month.
  const when = times.length === 1 ? typed(reading, times[0]!) : 'این ماه';
  const outcome = name && talk.askedAt([], `${when} چقدر از حساب ${name} خرج شد؟`);
  return outcome && isAnswered(outcome) ? { ...outcome, said: [] } : undefined;
}

const asksFrom = /از کدام حساب/u;

/** How much was spoken of last, in whole money of the household: nobody moves two tomans, nor five hundred. */
function sumSaid(talk: Talk, last: Spoken): number | undefined {
  // Goes back from the latest question and stops at the first usable sum; a zero is passed over.
  // Within one question an amount with its unit wins over a bare number, and the last one
  // mentioned counts.
  for (const text of [last.turn.question, ...last.turn.before.toReversed()]) {
    const { amounts, counts } = readFor(talk.listener, text);
    const rials = amounts.at(-1) ? (amounts.at(-1)!.unclear.at(-1) ?? amounts.at(-1)!.rials) : undefined;
    const count = counts.findLast(({ unit }) => unit === '')?.value;
    const sum = rials ?? (count && count * (count < 100 ? million : million / 1000));
    if (sum) return Math.round(sum / talk.listener.hearing.homeRials);
  }
}

/** "از نرگس", where it was asked from which account that is to come. */
function broughtFrom(talk: Talk, { text, pieces, times, amounts }: Reading, last: Spoken): Outcome | undefined {
  // The added space lets a message that ends in "from" match too, since the pattern wants a blank
  // after the word.
  if (!fromIt.test(`${text} `) || times.length + amounts.length > 0 || isAskedIn(text)) return;
  const given = last.turn.intent === 'transfer' || last.turn.intent === 'record_income' ? givenAt(talk) : undefined;
  // A bare "from" is a reply only while the choice of a source account is still open.
  if (!asksFrom.test(given?.choose?.prompt ?? '')) return;
  const accounts = accountsOf(talk.listener.basis);
  const savedIn = (said: string) =>
    /پس[\s\u200c]?انداز/u.test(said) ? accounts.find(({ noe }) => noe === 'deposit')?.name : undefined;
  // "حقوق امیر" is also what comes each month.
  const whole = accounts.find(({ name }) => text.includes(name))?.name;
  const parts = pieces.flatMap((piece) => [...piece.named, ...piece.parts]).filter(({ kind }) => kind === 'account');
  // A full account name in the text wins over the pieces, and savings are the fallback when no
  // account was named at all. Repeated names count once.
  const [from = savedIn(text), ...others] = whole ? [whole] : new Set(parts.map(({ name }) => name));
  const to = accountSaid(talk, last) ?? savedIn([...last.turn.before, last.turn.question].join(' '));
  // Both ends must be known and differ, with a single source, before a sum is looked for.
  const sum = from && to && from !== to && others.length === 0 ? sumSaid(talk, last) : undefined;
  const outcome = sum && asTold(talk.db, talk.listener, `${sum} تومان انتقال از «${from}» به «${to}»`);
  return outcome && isAnswered(outcome) ? { ...outcome, said: [] } : undefined;
}

/** Of tomans, in rials: nobody moves ten of them. */
const million = 10_000_000;

/**
 * The pattern spans the whole message, so "all" inside a longer question does not match.
 */
const all = /^(?:و\s)?(?:همه|همش|همشون|کلش|همه\s?\u200c?(?:ی\s)?حساب\S*)[؟?.\s]*$/u;

/** "همه" after what lies on one account and another. */
function onAll(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = last.turn.intent === 'balances' && all.test(text);
  return isAsked ? { ...talk.askedAt([], 'موجودی همه حساب‌ها چقدر است؟'), said: [] } : undefined;
}

export const betweenAccounts = firstOf([onAll, spentFromIt, fillFrom, movedThere, putInto, broughtFrom]);
