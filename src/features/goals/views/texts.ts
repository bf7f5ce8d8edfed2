// Words that several screens of goals share.
import type { Texts } from '#core/model/language.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';

/**
 * Every text is a function of `t`, which gets the wordings in a fixed order: Persian, English,
 * Arabic. Swapping two arguments still compiles and shows people the wrong language, so keep the
 * order when adding one. The functions hold no state and call no hooks, so a screen may call them
 * inside conditions and loops.
 */
export const goalsTitle = (t: Texts): string => t('هدف‌های پس‌انداز', 'Savings goals', 'أهداف التوفير');
export const newGoalText = (t: Texts): string => t('هدف جدید', 'New goal', 'هدف جديد');
export const amountLabel = (t: Texts): string => t('مقدار', 'Amount', 'المقدار');
export const unitFieldLabel = (t: Texts): string => t('واحد', 'Unit', 'الوحدة');
export const notesLabel = (t: Texts): string => t('توضیح', 'Notes', 'ملاحظات');
export const monthlyPlanLabel = (t: Texts): string => t('برنامه‌ی ماهانه', 'Monthly plan', 'الخطة الشهرية');
export const noPlanText = (t: Texts): string =>
  t('برنامه‌ی ماهانه ندارد', 'No monthly plan yet', 'لا توجد خطة شهرية بعد');
export const depositText = (t: Texts): string => t('واریز', 'Deposit', 'إيداع');
export const withdrawText = (t: Texts): string => t('برداشت', 'Withdraw', 'سحب');
export const noPriceText = (t: Texts): string =>
  t('قیمت این واحد در دسترس نیست', 'No price available for this unit', 'لا يتوفر سعر لهذه الوحدة');
export const pricedUnitText = (t: Texts): string =>
  t(
    'واحدی که قیمت دارد (طلا، دلار، تتر) هدف را خودش به‌روز نگه می‌دارد',
    'A priced unit (gold, dollar, USDT) keeps the goal up to date by itself',
    'الوحدة المسعَّرة (ذهب، دولار، USDT) تُحدِّث الهدف تلقائيًا',
  );
export const noDeadlineText = (t: Texts): string => t('بدون مهلت', 'No deadline', 'بدون موعد');
export const reachedText = (t: Texts): string =>
  t('به هدف رسیدی؛ ببین', 'Goal reached: see it', 'تم تحقيق الهدف؛ اطّلع');
/**
 * Both amounts arrive as finished text, so number and unit formatting is up to the caller: '2' and
 * '5' give "2 of 5" in English.
 */
export const savedOfText = (t: Texts, saved: string, target: string): string =>
  t(`${saved} از ${target}`, `${saved} of ${target}`, `${saved} من ${target}`);
/**
 * The whole sentence is written per language because the percentage moves: it opens the Persian
 * and English wording and closes the Arabic one.
 */
export const eatenText = (t: Texts, percent: string): string =>
  t(`${percent} را تورم خورد`, `${percent} was eaten by inflation`, `أكل التضخم ${percent}`);

/**
 * Only `vaziat` is read, so any object with that field will do, not just a full record. Whatever
 * is neither `takmil` nor `laghv` reads as active, including a state added later.
 */
export const statusText = (t: Texts, { vaziat }: Pick<Hadaf, 'vaziat'>): string => {
  if (vaziat === 'takmil') return t('تکمیل‌شده', 'Completed', 'مكتمل');
  return vaziat === 'laghv' ? t('لغوشده', 'Cancelled', 'ملغى') : t('در جریان', 'Active', 'جارٍ');
};

export const sharedGoalsTitle = (t: Texts): string => t('هدف‌های مشترک', 'Shared goals', 'الأهداف المشتركة');
export const addShareText = (t: Texts): string => t('واریز سهمم', 'Add my share', 'إيداع حصتي');
export const privacyText = (t: Texts): string =>
  t(
    'عضوها فقط خودِ هدف، فهرست عضوها و جمع سهم هر نفر رو می‌بینن؛ نه تراکنش‌ها، نه حساب‌ها، نه هدف‌های دیگه.',
    'Members only see the goal, the member list and each person’s total; never transactions, accounts or other goals.',
    'يرى الأعضاء الهدف وقائمة الأعضاء ومجموع كل شخص فقط.',
  );

/** What ending a goal does to the money in it; undefined when nobody has put in any. */
export function endingText(t: Texts, { isBooked, isShared }: { isBooked: boolean; isShared: boolean }) {
  // Callers must be ready for undefined: without money from either side there is no text at all,
  // not even the sentence about undoing.
  if (!isBooked && !isShared) return;
  const own = t(
    'پولی که از حساب‌هایت در این هدف گذاشته‌ای به همان حساب‌ها برمی‌گردد.',
    'The money you put in from your accounts goes back to them.',
    'يعود المال الذي وضعته من حساباتك إليها.',
  );
  const theirs = t(
    'هم‌پس‌اندازهایت هم در آن پول گذاشته‌اند و باخبر می‌شوند.',
    'Your co-savers have put money in, too, and will be told.',
    'وضع شركاؤك في الادخار مالًا أيضًا وسيُبلَّغون.',
  );
  const undo = t('تا چند ثانیه بعد می‌توانی پس بگیری.', 'You can undo for a few seconds.', 'يمكنك التراجع خلال ثوانٍ.');
  // A flag that is off leaves `false` in the list, and the filter takes it out before joining, so
  // no stray word or double space remains. With only `isShared` set, the result is the co-savers'
  // sentence followed by the undo sentence.
  return [isBooked && own, isShared && theirs, undo].filter(Boolean).join(' ');
}
