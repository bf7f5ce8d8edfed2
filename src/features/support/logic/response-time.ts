/*
 * Turns a number of minutes into a sentence about how long an answer takes, in the language of the
 * given texts. The limits are tried from small to large, so each branch relies on the ones before
 * it having returned.
 */
import type { Texts } from '#core/model/language.ts';

/**
 * From 1200 minutes on, days are used, so 1199 reads as 20 hours and 1200 as 1 day.
 */
const [hour, almostADay, day] = [60, 1200, 1440];

/** @param minutes the median of the first answers */
export function responseTimeText(minutes: number | null | undefined, t: Texts): string {
  if (minutes == null || minutes < 0) {
    return t('هر چه زودتر جواب می‌دهیم.', 'We’ll answer as soon as we can.', 'سنرد بأسرع ما يمكن.');
  }
  if (minutes < 20) {
    return t('معمولاً ظرف چند دقیقه جواب می‌دهیم.', 'We usually answer within minutes.', 'عادةً نرد خلال دقائق.');
  }
  if (minutes < hour) {
    return t('معمولاً کمتر از یک ساعت جواب می‌دهیم.', 'We usually answer in under an hour.', 'عادةً نرد في أقل من ساعة.');
  }
  if (minutes < almostADay) {
    const hours = Math.ceil(minutes / hour);
    return t(
      `معمولاً حدود ${hours} ساعت طول می‌کشد تا جواب بدهیم.`,
      `We usually answer within about ${hours === 1 ? '1 hour' : `${hours} hours`}.`,
      `عادةً نرد خلال ${hours} ساعات تقريبًا.`,
    );
  }
  // Rounded up and held at 30: 1441 minutes give 2 days.
  const days = Math.min(Math.ceil(minutes / day), 30);
  return t(
    `معمولاً حدود ${days} روز طول می‌کشد تا جواب بدهیم.`,
    `We usually answer within about ${days === 1 ? '1 day' : `${days} days`}.`,
    `عادةً نرد خلال ${days} أيام تقريبًا.`,
  );
}
