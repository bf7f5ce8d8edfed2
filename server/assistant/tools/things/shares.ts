// Of one shared bill: who paid it, what part of it each has, and whether that came back.
import type { DongExpense } from '#core/model/records/dong.ts';
import { expensesSeenBy } from '#server/features/dong/group-access.ts';
import { findGroup, groupIdsOf, membersOf } from '#server/features/dong/groups.ts';
import { findPerson } from '#server/people/people.ts';
import type { Question } from '../../question.ts';
import { formsOf } from '../../words/endings.ts';
import { wordsOf } from '../../words/spelling.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, saidWith } from './thing.ts';

/**
 * Shorter words do not count as names: "من" has two letters and would otherwise fit many titles.
 */
const leastLetters = 3;

/** "سهم من از ویلا", "مینا سهم ویلا رو داده؟" */
export function findShare(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { db, owner, t, money } = basis;
  if (saidWith(sayings, 'share', 'shared').length === 0) return;
  // Holds the words of the question in all their forms, so a name with an ending still fits the
  // plain name in a title.
  const said = new Set(reading.words.flatMap((one) => formsOf(one.word)));
  // Counts the words of a text that were said. It both decides whether a bill is meant and
  // measures how well it fits.
  const namesIn = (text: string) =>
    wordsOf(text).filter(({ word }) => word.length >= leastLetters && said.has(word)).length;
  const bills = groupIdsOf(db, findPerson(db, owner)?.mobile ?? '').flatMap((id) => {
    const members = membersOf(db, id);
    const own = members.find(({ userId }) => userId === owner);
    // Bills are read only from groups in which the person has accepted membership; an open
    // invitation adds nothing.
    return own?.status === 'accepted'
      ? expensesSeenBy(db, own).map((bill) => ({ bill, members, own, group: findGroup(db, id)?.title ?? '' }))
      : [];
  });
  // The bill with the most words in common wins. If both words of "ویلا شمال" were said it counts
  // 2 and goes before a bill called "ویلا" with 1. With equal counts the order of the groups and
  // their bills decides.
  const [found] = bills
    .filter(({ bill }) => namesIn(bill.title) > 0)
    .toSorted((a, b) => namesIn(b.bill.title) - namesIn(a.bill.title));
  if (!found) return;
  const { bill, members, own, group } = found;
  const { title, items, mablagh }: DongExpense = bill;
  // The first other member whose name was said is the one asked about. If there is none, the
  // question is about the person who asks.
  const other = members.find(({ id, displayName }) => id !== own.id && namesIn(displayName) > 0);
  const who = other ?? own;
  const item = items.find(({ toDongMemberId }) => toDongMemberId === who.id);
  const payer = members.find(({ id }) => items.some(({ fromDongMemberId }) => fromDongMemberId === id));
  // Who has no item of their own gets what the items leave of the total: of 900 with two items of
  // 300 the part is 300.
  const part = item?.mablagh ?? mablagh - items.reduce((sum, one) => sum + one.mablagh, 0);
  // What has not come back yet: an item of 300 with 100 paid leaves 200. Without an item nothing
  // is open.
  const open = item ? item.mablagh - item.mablaghPardakhtShode : 0;
  const [share, rest, total] = [part, open, mablagh].map((rials) => money.ofRials(rials));
  const whose = other
    ? t(`سهم ${other.displayName}`, `${other.displayName}’s share`, `حصة ${other.displayName}`)
    : t('سهم تو', 'Your share', 'حصتك');
  const tell = () => {
    const head = t(
      `${whose} از «${title}» ${share} است`,
      `${whose} of “${title}” is ${share}`,
      `${whose} من «${title}» هي ${share}`,
    );
    // Comes before the look at what is open: whoever paid the bill has nothing to give back, so
    // the total is told instead.
    if (who.id === payer?.id)
      return other
        ? t(
            `${head}؛ همه را خودش داده: ${total}.`,
            `${head}. They paid for all: ${total}.`,
            `${head}؛ ودفع الكل: ${total}.`,
          )
        : t(
            `${head}؛ همه را تو دادی: ${total}.`,
            `${head}. You paid for all: ${total}.`,
            `${head}؛ ودفعت الكل: ${total}.`,
          );
    // More paid than the item asks for makes open negative, which is told as paid, just like 0.
    return open > 0
      ? t(`${head}؛ ${rest} هنوز مانده.`, `${head}; ${rest} is still open.`, `${head}؛ بقي منها ${rest}.`)
      : t(`${head} و پرداخت شده.`, `${head}, and it is paid.`, `${head} وقد دُفعت.`);
  };
  const facts: readonly Fact[] = [
    [
      '?share ?shared ?sum ?paid ?came ?gave ?gaveBack ?got ?own ?may ?must ?left ?not ?when ?owing ?owed ?bought !last',
      tell,
    ],
  ];
  // Tells whether a stretch of the question names the bill, its group, the member or "من". Such
  // words are handed back in said as accounted for.
  const isPart = ({ from, to }: { readonly from: number; readonly to: number }) => {
    const words = reading.words.slice(from, to).flatMap((one) => formsOf(one.word));
    const names = [...wordsOf(title), ...wordsOf(group), ...wordsOf(who.displayName), ...wordsOf('من')];
    return names.some(({ word }) => words.includes(word));
  };
  // An unknown word is looked up in reading.words by identity and tested as a stretch of one. If
  // it is not there, indexOf gives -1, the slice is empty and the word is not claimed.
  return {
    things: [{ title, route: '/app/dong', facts }],
    source: 'list_dong_balances',
    said: [
      ...reading.pieces.filter(isPart),
      ...reading.unknown.filter((word) =>
        isPart({ from: reading.words.indexOf(word), to: reading.words.indexOf(word) + 1 }),
      ),
    ],
  };
}
