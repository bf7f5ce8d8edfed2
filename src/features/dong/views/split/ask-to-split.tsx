// Asks in which group recorded expenses are shared, and how.
import { useState } from 'react';
import { sumOfShares } from '#core/model/dong/shares.ts';
import type { DongMember } from '#core/model/records/dong.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { plainRialsProvider, usePlainRials } from '#core/money/rials.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type Split, sharesOf, splitAmongAll, splitByHand } from '../../logic/split.ts';
import { groupsProvider, membersProvider, ownMemberOf } from '../../store/groups.ts';
import { ownGroupsProvider, sharersOf, shareTransactions, worthOf } from '../../store/split-transactions.ts';
import { customSplitText, equalSplitText, sharePerPersonText } from '../texts.ts';
import { Participants, SharesByHand } from './split-fields.tsx';

/** True when they were shared. */
export async function askToSplit(transactions: readonly Transaction[]): Promise<boolean> {
  // Comes back undefined when the sheet is closed without a choice, when there is no group, or
  // when the chosen one has fewer than two sharers. In the last two cases a toast has already said
  // why.
  const groupId = await askForGroup();
  // Without a group the second question is skipped. The total offered for splitting is the worth
  // of exactly the transactions that are shared below.
  const split = groupId && (await askForSplit(groupId, worthOf(transactions)));
  if (!split) return false;
  // A failure here is not caught: the promise rejects, and splitTransactions turns that into an
  // error toast. True is returned only after the sharing has completed.
  await shareTransactions(groupId, transactions, split);
  return true;
}

async function askForGroup(): Promise<string | undefined> {
  const store = appStore();
  // Both loads must finish first, because ownGroupsProvider and sharersOf are read synchronously
  // below. Read earlier, they could show no groups or too few members and bring up the wrong
  // toast.
  await Promise.all([store.set(groupsProvider, 'whenOld'), store.set(membersProvider, 'whenOld')]);
  const groups = store.get(ownGroupsProvider);
  if (groups.length === 0) {
    const title = tr('ابتدا یک گروه دنگ بسازید', 'Create a Dong group first', 'أنشئ مجموعة دونغ أولًا');
    showToast({ kind: 'info', title });
    return;
  }
  const groupId = await showActionSheet({
    title: tr('تبدیل به دنگ', 'Convert to Dong', 'تحويل إلى دونغ'),
    message: tr(
      'گروهی که هزینه بینش تقسیم شود را انتخاب کنید.',
      'Choose the group to split the expense among.',
      'اختر المجموعة التي يُقسَّم المصروف بينها.',
    ),
    options: groups.map(({ id, title }) => ({ key: id, label: title, icon: 'groups' })),
  });
  // One condition lets two outcomes through: a closed sheet returns undefined without a toast, and
  // a group with two or more sharers returns its id. A group with one sharer goes on to the toast,
  // and the function then ends with undefined.
  if (!groupId || store.get(sharersOf(groupId)).length >= 2) return groupId;
  const title = tr(
    'گروه باید حداقل ۲ عضو داشته باشد',
    'The group must have at least 2 members',
    'يجب أن تضم المجموعة عضوين على الأقل',
  );
  showToast({ kind: 'info', title });
}

async function askForSplit(groupId: string, total: number): Promise<Split | undefined> {
  const { get } = appStore();
  const members = get(sharersOf(groupId));
  // The group must hold a member for the user: the exclamation mark checks nothing at run time,
  // and reading the id would throw without one. This equal split is both the answer for 'equal'
  // and the starting point for a split by hand.
  const equal = splitAmongAll(members, get(ownMemberOf(groupId))!.id);
  // The subtitle of the equal choice shows total / members.length: 90,000 among 3 gives 30,000.
  // askForGroup has ensured at least two sharers, so the divisor is not zero. The quotient is only
  // displayed and does not enter the split.
  const kind = await showActionSheet({
    title: tr('چطور تقسیم شود؟', 'How to split?', 'كيف يُقسَّم؟'),
    message: tr(
      'روشِ تقسیمِ هزینه بینِ اعضا را انتخاب کنید.',
      'Choose how the expense is split between members.',
      'اختر طريقة تقسيم المصروف بين الأعضاء.',
    ),
    options: [
      {
        key: 'equal',
        icon: 'balance',
        tone: 'primary',
        label: equalSplitText(tr),
        subtitle: sharePerPersonText(tr, get(plainRialsProvider)(total / members.length)),
      },
      {
        key: 'custom',
        icon: 'tune',
        label: customSplitText(tr),
        subtitle: tr('سهمِ هر عضو را دستی تعیین کنید', 'Set each member’s share manually', 'حدّد حصة كل عضو يدويًا'),
      },
    ],
  });
  // A closed sheet leaves kind undefined, and that is passed on as "no split"; 'equal' gives the
  // split prepared above. Only 'custom' opens the second sheet.
  if (kind !== 'custom') return kind && equal;
  return showAppSheet<Split>(() => (
    <CustomSplitSheet members={members} start={splitByHand(equal, total)} total={total} />
  ));
}

interface CustomSplitSheetProps {
  members: readonly DongMember[];
  start: Split;
  total: number;
}

function CustomSplitSheet({ members, start, total }: CustomSplitSheetProps) {
  const t = useTexts();
  const rials = usePlainRials();
  // The start value counts only for the first render. From then on the state is replaced as a
  // whole by whatever the fields hand to onChanged.
  const [split, setSplit] = useState(start);
  // Both field groups get the same split and the same setter, so a member toggled in one is at
  // once added to or dropped from the amounts in the other.
  const fields = { members, split, total, onChanged: setSplit };
  // An entry of missing is false once its condition is met, otherwise the text of what is lacking.
  // The sum must match exactly: 60,000 and 39,000 of 100,000 make 99,000, so the second text
  // stays.
  return (
    <FormSheet
      missing={[
        split.memberIds.length < 2 && t('حداقل ۲ شرکت‌کننده', 'At least 2 participants', 'مشاركان على الأقل'),
        sumOfShares(sharesOf(split, total)) !== total &&
          t('سهم‌هایی برابر مبلغ کل', 'Shares that make up the total', 'حصص تساوي المبلغ الإجمالي'),
      ]}
      save={() => split}
      title={customSplitText(t)}
    >
      <p className="text-body text-text-muted">
        {t(
          `مجموعِ سهم‌ها باید ${rials(total)} شود.`,
          `Shares must add up to ${rials(total)}.`,
          `يجب أن يكون مجموع الحصص ${rials(total)}.`,
        )}
      </p>
      <Participants {...fields} />
      <SharesByHand {...fields} />
    </FormSheet>
  );
}
