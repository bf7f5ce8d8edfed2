// What the demo family saves for.
import { dayMs } from '#core/model/day-number.ts';
import type { Doc } from '#core/model/record.ts';
import { inviteMember, membersOfGoal, setMembership } from '#server/features/goals/goal-members.ts';
import { assets } from '#server/features/market/assets.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { addPerson, editPerson, findPersonByMobile } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import type { Household } from './belongings.ts';

/**
 * Looked up when the module loads. The asset must exist, or the next line fails and the module
 * cannot be imported.
 */
const gold = assets.find(({ code }) => code === 'gold_18k')!;
/**
 * With this unit an amount counts the asset itself and not tomans, so the goal's '8' is eight
 * units of it.
 */
const inGold = { vahedType: 'daraei', vahedId: gold.id };
const inTomans = { vahedType: 'toman' };

/**
 * Builds changes without writing them. Goals and deposits find each other through the name from
 * which the goal's id is made.
 */
export function goals({ id, until }: Household): Change[] {
  const inDays = (days: number) => new Date(until.getTime() + days * dayMs);
  // The document comes last, so a goal can replace both defaults: the gold goal its unit, the
  // phone goal its state.
  const goal = (name: string, doc: Doc): Change => ({
    kind: 'hadaf',
    id: id(`goal ${name}`),
    doc: { vaziat: 'faal', ...inTomans, ...doc },
  });
  // One deposit of the same amount for each day given. The day is part of the id, so a day listed
  // twice for one goal would give two changes with one id. `unit` must be that of the goal.
  const deposits = (name: string, daysAgo: readonly number[], amount: number, unit: Doc = inTomans): Change[] =>
    daysAgo.map((days) => ({
      kind: 'hadaf-variz',
      id: id(`deposit ${name} ${days}`),
      doc: {
        hadafId: id(`goal ${name}`),
        tarikh: inDays(-days).toISOString(),
        noe: 'variz',
        ...unit,
        meghdar: String(amount),
      },
    }));
  // The sums show how far each goal is: the trip has 54,000,000 of 90,000,000, the laptop
  // 12,000,000 of 65,000,000 and the gold 2.1 of 8. The phone's three deposits of 8,000,000 make
  // up exactly its 24,000,000, which fits its finished state.
  return [
    goal('trip', {
      onvan: 'سفر کیش',
      icon: 'travel',
      meghdar: '90000000',
      tarikhHadaf: inDays(110).toISOString(),
      mahaneBarname: '9000000',
    }),
    ...deposits('trip', [170, 140, 108, 80, 47, 16], 9e6),
    goal('laptop', {
      onvan: 'لپ‌تاپ هستی',
      icon: 'laptop',
      meghdar: '65000000',
      tarikhHadaf: inDays(240).toISOString(),
    }),
    ...deposits('laptop', [95, 33], 6e6),
    goal('gold', {
      onvan: 'سرویس طلای نرگس',
      icon: 'wedding',
      ...inGold,
      meghdar: '8',
      // It was set half a year ago, at the price of that day.
      vahedGheymatAvalie: String(priceAt(gold.code, +inDays(-180))),
    }),
    ...deposits('gold', [120, 75, 40], 0.7, inGold),
    goal('phone', {
      onvan: 'گوشی رضا',
      icon: 'phone',
      meghdar: '24000000',
      vaziat: 'takmil',
      kharidAt: inDays(-320).toISOString(),
    }),
    ...deposits('phone', [390, 360, 330], 8e6),
  ];
}

/** A friend of the family, who has the app, too. */
const friend = { mobile: '09120000102', name: { firstName: 'مینا', lastName: 'صالحی', source: 'friend' } };

/** What the family saves for with a friend: one goal that it joined, and one that it was just invited to. */
export function shareGoals(db: Database, mobile: string) {
  // The person must be there already. The first name is what the friend's invitations call them.
  const { firstName } = findPersonByMobile(db, mobile)!;
  // Reuses the friend's account if there is one. groups.ts looks the same number up and relies on
  // finding it.
  const mina = findPersonByMobile(db, friend.mobile) ?? addPerson(db, friend.mobile);
  editPerson(db, mina.id, friend.name);
  // Derived from the friend's id and not the family's, because she owns these goals and their
  // deposits.
  const id = (thing: string) => idOf(mina.id, thing);
  const goal = (name: string, doc: Doc): Change => ({
    kind: 'hadaf',
    id: id(`goal ${name}`),
    doc: { vaziat: 'faal', ...inTomans, ...doc },
  });
  // Each deposit goes to the goal 'present', and its id holds nothing but the day, so no two may
  // share one. `contributorId` is left out altogether when the deposit is the owner's own.
  const deposit = (toman: number, daysAgo: number, contributorId?: string): Change => ({
    kind: 'hadaf-variz',
    id: id(`deposit ${daysAgo}`),
    doc: {
      hadafId: id('goal present'),
      tarikh: new Date(Date.now() - daysAgo * dayMs).toISOString(),
      ...inTomans,
      meghdar: String(toman),
      ...(contributorId && { contributorId }),
    },
  });
  // The goals are stored before the invitations and deposits that refer to them.
  changeRecords(db, mina.id, [
    goal('present', { onvan: 'هدیه‌ی بازنشستگی استاد', icon: 'gift', meghdar: '20000000' }),
    goal('tour', { onvan: 'سفر دسته‌جمعی به مشهد', icon: 'pilgrimage', meghdar: '48000000' }),
  ]);
  for (const name of ['present', 'tour']) {
    inviteMember(db, { owner: mina.id, goalId: id(`goal ${name}`), mobile, name: firstName });
  }
  // The loop above invited one member to this goal, so the first is the one meant. The invitation
  // to 'tour' is left unanswered.
  const [member] = membersOfGoal(db, mina.id, id('goal present'));
  setMembership(db, member!, 'accepted');
  // Comes last because the third deposit needs the member's id. Together they make 13,000,000 of
  // the 20,000,000, of which the member gave 4,000,000.
  changeRecords(db, mina.id, [deposit(6_000_000, 50), deposit(3_000_000, 21), deposit(4_000_000, 18, member!.id)]);
}
