// Words that stand in several places of this feature.
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

/**
 * Each of these takes t from its caller and calls no hook, so it may be used anywhere a Texts is
 * at hand. The three wordings stand in a fixed order, Persian, English, Arabic; swapping two would
 * show the wrong language without any type error.
 */
export const bankMessagesText = (t: Texts) => t('پیامک‌های بانکی', 'Bank messages', 'رسائل البنك');
export const pasteText = (t: Texts) => t('چسباندن پیامک بانکی', 'Paste bank SMS', 'لصق رسالة البنك');
export const importAllText = (t: Texts) => t('وارد کردن کل سابقه', 'Import all history', 'استيراد كل السجل');
export const linkText = (t: Texts) => t('وصل کردن پیامک', 'Connect SMS', 'ربط الرسائل');
/**
 * Stands both on the result page without messages and beside an account that is linked but not yet
 * heard.
 */
export const changeNumberText = (t: Texts) => t('تغییرِ شماره', 'Change number', 'تغيير الرقم');
export const checkConnectionText = (t: Texts) => t('بررسی اتصال', 'Check connection', 'فحص الاتصال');
export const senderText = (t: Texts) => t('سرشماره', 'Sender number', 'رقم المرسل');
/**
 * The wordings come from the shared list of words and are spread into the same three places.
 */
export const nextText = (t: Texts) => t(...words.next);
export const reviewText = (t: Texts) => t('بررسی و ثبت', 'Review & save', 'المراجعة والحفظ');
export const accountText = (t: Texts) => t('حساب', 'Account', 'الحساب');
/** An advert that names an amount, or money that is only said to come back. */
export const writtenText = (t: Texts) => t('شاید ثبت شده', 'Maybe recorded', 'ربما سُجّلت');
export const doubtfulText = (t: Texts) => t('یه نگاه بنداز', 'Needs a look', 'يحتاج إلى نظرة');
/**
 * NumberStep shows it when no sender matches what was typed.
 */
export const noneFoundText = (t: Texts) => t('پیامکی پیدا نشد', 'No messages found', 'لم يتم العثور على رسائل');

/** Says whose number it is already. */
export const takenText = (t: Texts, accountName: string) =>
  t(
    `این سرشماره قبلاً روی حساب «${accountName}» ثبت شده`,
    `This number is already added to the account “${accountName}”`,
    `هذا الرقم مضاف مسبقًا إلى الحساب «${accountName}»`,
  );
