// "اگه کم بیاد از کدوم حساب بیارم؟", "۵ تومن از حقوق امیر بیار": what another account has for the one that was spoken of.
import { asTold } from '../as-told.ts';
import { isAccount, type Reading } from '../reading.ts';
import { givenAt, goingOnWith, type Outcome, type Spoken, type Talk } from '../talk.ts';
import { accountsOf, linkTo } from '../tools/accounts.ts';
import { readFor } from '../understand.ts';
import { isAskedIn } from '../words/asking.ts';
import { firstOf } from './roads.ts';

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
  const others = accountsOf(basis).filter(
    ({ name, noe, rials, currencyId }) =>
      rials > 0 && noe !== 'cash' && name !== lacking && !told.includes(`«${name}»`) && !currencyId?.startsWith('usd'),
  );
  const [daily, savings] = [others.find(({ noe }) => noe !== 'deposit'), others.find(({ noe }) => noe === 'deposit')];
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
  const rials = 'rials' in figure ? (figure.unclear.at(-1) ?? figure.rials ?? 0) : figure.value * million;
  const sum = Math.round(rials / talk.listener.hearing.homeRials);
  const [from, to] = isFrom ? [named, spoken] : [spoken, named];
  const outcome = asTold(talk.db, talk.listener, `${sum} تومان انتقال از «${from}» به «${to}»`);
  return outcome?.answer?.action && { ...outcome, said: [] };
}
/** Of tomans, in rials: nobody moves ten of them. */
const million = 10_000_000;

const all = /^(?:و\s)?(?:همه|همش|همشون|کلش|همه\s?\u200c?(?:ی\s)?حساب\S*)[؟?.\s]*$/u;

/** "همه" after what lies on one account and another. */
function onAll(talk: Talk, { text }: Reading, last: Spoken): Outcome | undefined {
  const isAsked = last.turn.intent === 'balances' && all.test(text);
  return isAsked ? { ...talk.askedAt([], 'موجودی همه حساب‌ها چقدر است؟'), said: [] } : undefined;
}

export const betweenAccounts = firstOf([onAll, fillFrom, movedThere]);
