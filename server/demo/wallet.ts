// Friends who came to the app on the demo family's invitation: one is at home in it, the other has just begun.
import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { claimReward } from '#server/features/wallet/claims.ts';
import { addReferral, payBoth, referralOf } from '#server/features/wallet/referrals.ts';
import { findReward, payEarned } from '#server/features/wallet/rewards.ts';
import { addPerson, editPerson, findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';

const friends = [
  { mobile: '09120000106', firstName: 'پریسا', lastName: 'نوری', titles: ['نان', 'تاکسی', 'میوه'], isPaid: true },
  { mobile: '09120000107', firstName: 'سهراب', lastName: 'امینی', titles: ['بنزین'], isPaid: false },
];

export function inviteFriends(db: Database, mobile: string) {
  const inviter = findPersonByMobile(db, mobile)!.id;
  for (const { mobile: number, titles, isPaid, ...name } of friends) {
    const { id: friend } = findPersonByMobile(db, number) ?? addPerson(db, number);
    if (referralOf(db, friend)) continue;
    editPerson(db, friend, { ...name, source: 'friend' });
    const expense = (description: string, place: number) => ({
      kind: 'transaction',
      id: newId(),
      doc: {
        mablagh: String(45_000 * (place + 1)),
        currencyId: tomanCurrencyId,
        transactionType: 'hazine',
        tarikh: new Date().toISOString(),
        description,
      },
    });
    changeRecords(db, friend, titles.map(expense));
    addReferral(db, friend, inviter);
    if (isPaid) payBoth(db, { friend, inviter });
    // The office has something to look at.
    const opinion = findReward(db, 'opinion');
    if (isPaid && opinion)
      claimReward(db, friend, opinion, 'گزارش‌ها عالی‌اند؛ نمودار ماه پیش را هم دوست دارم ببینم.', 'demo');
  }
  // Nobody is told today of what the family has long earned.
  payEarned(db, inviter);
}
