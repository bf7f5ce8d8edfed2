// Of the groups that share bills: whom one owes in them, and who owes oneself, by name.
import { expensesSeenBy } from '#server/features/dong/group-access.ts';
import { findGroup, groupIdsOf, membersOf } from '#server/features/dong/groups.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { findPerson } from '#server/people/people.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import { formsOf } from '../../words/endings.ts';
import { wordsOf } from '../../words/spelling.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, saidWith } from './thing.ts';

/**
 * One direction of debt between the owner and one other member of a group. Two people can have two
 * of these, one for each direction.
 */
interface Standing {
  readonly group: string;
  readonly name: string;
  /** Above 0 for what they owe. */
  readonly rials: number;
}

function standingsOf({ db, owner }: Basis): readonly Standing[] {
  // Groups are looked up by mobile number; a person who is not found is looked up with an empty
  // one.
  return groupIdsOf(db, findPerson(db, owner)?.mobile ?? '').flatMap((id) => {
    const members = membersOf(db, id);
    const own = members.find(({ userId }) => userId === owner);
    // A group brings nothing until the owner has accepted membership in it.
    if (own?.status !== 'accepted') return [];
    const shares = expensesSeenBy(db, own).flatMap(({ items }) => items);
    const group = findGroup(db, id)?.title ?? '';
    // What `ower` still has to give `payer`, over the shares in the expenses the owner can see:
    // the amount less what was paid of it. A share of 300 with 100 paid leaves 200. Who paid and
    // who owes must not be swapped, as the calls below add the sign by this order. They do not
    // offset the two directions: 200 owed to the owner and 50 owed by them stay two entries, and
    // those that come to zero are dropped.
    const openBetween = (payer: string, ower: string) =>
      shares
        .filter(({ fromDongMemberId, toDongMemberId }) => fromDongMemberId === payer && toDongMemberId === ower)
        .reduce((sum, { mablagh, mablaghPardakhtShode }) => sum + mablagh - mablaghPardakhtShode, 0);
    // Each side stands for itself, as on the page of the group.
    return members
      .filter(({ id: other }) => other !== own.id)
      .flatMap(({ id: other, displayName: name }) => [
        { group, name, rials: openBetween(own.id, other) },
        { group, name, rials: -openBetween(other, own.id) },
      ])
      .filter(({ rials }) => rials !== 0);
  });
}

/**
 * The sign picks the sentence, so the sum itself is shown without it.
 */
export const lineOfShare = ({ t, money }: Basis, { group, name, rials }: Standing): string => {
  const sum = money.ofRials(Math.abs(rials));
  return rials < 0
    ? t(
        `به ${name} ${sum} بدهکاری («${group}»)`,
        `You owe ${name} ${sum} (“${group}”)`,
        `عليك لـ${name} ${sum} («${group}»)`,
      )
    : t(
        `${name} ${sum} به تو بدهکار است («${group}»)`,
        `${name} owes you ${sum} (“${group}”)`,
        `${name} مدين لك بـ${sum} («${group}»)`,
      );
};

/** Who else owes something, or gets it, by the bills that are shared. */
export const sharedWith = (basis: Basis, isMine: boolean): readonly Standing[] =>
  standingsOf(basis).filter(({ rials }) => rials < 0 === isMine);

/** "دنگ" alone means all groups, "گروه سفر" the one of that name. */
export function findGroups(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { t } = basis;
  const word = saidWith(sayings, 'shared', 'group');
  // Without a word for sharing or a group the question is left alone, even if it names a member.
  if (word.length === 0) return;
  // All forms of the words are collected, so that a name with an ending still matches.
  const said = new Set(reading.words.flatMap((one) => formsOf(one.word)));
  const all = standingsOf(basis);
  // One word in common is enough: "trip" finds a group called "Trip to the north".
  const isNamed = (title: string) => wordsOf(title).some((one) => said.has(one.word));
  // The name of a group keeps all its entries, the name of a member keeps that person's entries in
  // any group.
  const named = all.filter(({ group, name }) => isNamed(group) || isNamed(name));
  // If no name matches, all groups are meant.
  const meant = named.length > 0 ? named : all;
  // Whoever names somebody else speaks of another matter.
  const beside = [...reading.pieces, ...reading.times].filter(({ from, to }) => {
    // `to` is exclusive, as `slice` takes it. A piece or time counts as understood only if it
    // shares a word with a group or member that is meant, as when a member's name also reads as
    // something else. The rest stays out of `said`.
    const own = reading.words.slice(from, to).flatMap((one) => formsOf(one.word));
    return meant.some(({ group, name }) => [...wordsOf(group), ...wordsOf(name)].some((one) => own.includes(one.word)));
  });
  // Gives back a function, so one side can serve as a fact as it is, and two can be called and
  // joined where both are wanted.
  const side = (isMine: boolean) => () => {
    // `<` binds before `===`: this asks whether "negative" agrees with `isMine`, so true keeps
    // what the owner owes and false what others owe.
    const lines = meant.filter(({ rials }) => rials < 0 === isMine).map((one) => lineOfShare(basis, one));
    if (lines.length > 0) return listed(lines);
    return isMine
      ? t('در دنگ‌ها به کسی بدهکار نیستی.', 'You owe nobody in shared bills.', 'لست مدينًا لأحد في الفواتير المشتركة.')
      : t(
          'در دنگ‌ها کسی به تو بدهکار نیست.',
          'Nobody owes you in shared bills.',
          'لا أحد مدين لك في الفواتير المشتركة.',
        );
  };
  // Being owed and owing have a fact each. Words that leave the direction open, such as "settled"
  // or "who", get both sides, what the owner owes first.
  const facts: readonly Fact[] = [
    ['owed/collect/arrives/got/toMe/not ?when ?not ?who ?sum ?list ?own ?may ?must', side(false)],
    [
      'settled/fate/gaveBack/paid/gave/came/left ?share ?who ?sum ?left ?not ?list ?gave ?or !when',
      () => [side(true)(), side(false)()].join('\n\n'),
    ],
    ['owing/must/dues/may ?who ?sum ?list ?own ?may ?must ?when ?dues', side(true)],
    [
      'who/sum/list/own/how/account/left ?who ?sum ?list ?own ?account ?left ?which',
      () => [side(true)(), side(false)()].join('\n\n'),
    ],
  ];
  return {
    things: [{ title: t('دنگ', 'Shared bills', 'الفواتير المشتركة'), route: '/app/dong', facts }],
    source: 'list_dong_balances',
    said: [...word.flatMap((one) => one.said), ...beside],
  };
}
