// What several parts of the feature say in the same words.
import type { Standing } from '#core/model/dong/standing.ts';
import type { Texts } from '#core/model/language.ts';
import type { DongMember } from '#core/model/records/dong.ts';

/**
 * These functions take the text picker as a parameter, so the same words serve components, which
 * pass the result of useTexts, and code outside them, which passes tr.
 */
export const dongText = (t: Texts) => t('دنگ', 'Dong', 'دونغ');
export const newGroupText = (t: Texts) => t('گروه دنگ جدید', 'New Dong group', 'مجموعة دونغ جديدة');
/**
 * Only English needs a separate singular here: 1 gives "1 member", while 0 and 2 give "0 members"
 * and "2 members".
 */
export const memberCountText = (t: Texts, count: number) =>
  t(`${count} عضو`, count === 1 ? '1 member' : `${count} members`, `${count} عضو`);
export const memberNameText = (t: Texts) => t('نام عضو', 'Member name', 'اسم العضو');
/**
 * Trimming comes first, so a name of spaces alone also becomes "No name". The || matters: ?? would
 * let the empty string through.
 */
export const nameOf = (t: Texts, { displayName }: Pick<DongMember, 'displayName'>) =>
  displayName.trim() || t('بدون نام', 'No name', 'بلا اسم');
export const equalSplitText = (t: Texts) => t('تقسیم مساوی', 'Equal split', 'تقسيم متساوٍ');
export const customSplitText = (t: Texts) => t('تقسیم دستی', 'Custom split', 'تقسيم يدوي');
export const pendingText = (t: Texts) => t('در انتظار تأیید', 'Pending', 'بانتظار القبول');
export const joinedText = (t: Texts) => t('به گروه پیوستید', 'You joined the group', 'انضممت إلى المجموعة');
export const inviteMembersText = (t: Texts) => t('دعوت اعضا', 'Invite members', 'دعوة الأعضاء');
/**
 * Expects the share already written as text; the ≈ is there because an equal division need not
 * come out even.
 */
export const sharePerPersonText = (t: Texts, share: string) =>
  t(`سهم هر نفر ≈ ${share}`, `Share per person ≈ ${share}`, `حصة كل شخص ≈ ${share}`);

/**
 * All three texts are built on each call and the standing picks one, so a new Standing needs an
 * entry here and in balanceText.
 */
export const standingText = (t: Texts, standing: Standing) =>
  ({
    creditor: t('طلبکار', 'Creditor', 'دائن'),
    debtor: t('بدهکار', 'Debtor', 'مدين'),
    settled: t('تسویه', 'Settled', 'مُسوّى'),
  })[standing];

/** Above a figure of what somebody is owed or owes. */
export const balanceText = (t: Texts, standing: Standing) =>
  ({ creditor: owedToYouText(t), debtor: youOweText(t), settled: standingText(t, 'settled') })[standing];

/**
 * The act of settling, not the state in standingText: Persian has one word for both, English and
 * Arabic do not.
 */
export const settleText = (t: Texts) => t('تسویه', 'Settle', 'تسوية');
export const expenseText = (t: Texts) => t('هزینه', 'Expense', 'نفقة');
export const owedToYouText = (t: Texts) => t('طلبکاری', 'Credit', 'لك');
export const youOweText = (t: Texts) => t('بدهکاری', 'Debt', 'عليك');
export const unpaidSharesText = (t: Texts, count: number) =>
  t(`${count} سهم پرداخت‌نشده`, count === 1 ? '1 unpaid share' : `${count} unpaid shares`, `${count} حصص غير مدفوعة`);
export const splitGroupText = (t: Texts) => t('گروه دنگ', 'Split group', 'مجموعة التقسيم');
