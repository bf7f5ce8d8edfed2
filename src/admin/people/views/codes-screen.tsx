// The codes that went out to people who sign in, the newest first, for whoever helps them.
import { localizedDigits } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { SentCode } from '#core/model/records/sent-code.ts';
import { RecordsPage, type StaffRecords } from '../../common/index.ts';

/**
 * Keyed by the scope as the server writes it.
 */
const scopes: Readonly<Record<string, TextTriple>> = {
  login: ['ورود', 'Sign-in', 'تسجيل الدخول'],
  register: ['ثبت‌نام', 'Registration', 'التسجيل'],
  password: ['رمز فراموش‌شده', 'Forgotten password', 'كلمة مرور منسية'],
};

/**
 * A scope without an entry above is shown as it came, so a new kind of code still has a readable
 * row.
 */
const scopeText = ({ scope }: SentCode, t: Texts) => {
  const name = memberOf(scopes, scope);
  return name ? t(...name) : scope;
};

/**
 * Used comes before verified: a code that is both shows "Used" alone, and one that is neither has
 * no chip.
 */
const chipOf = ({ used, verified }: SentCode, t: Texts) => {
  if (used) return [{ label: t('مصرف‌شده', 'Used', 'مستخدم') }];
  return verified ? [{ label: t('تأییدشده', 'Verified', 'مُتحقَّق'), variant: 'success' } as const] : [];
};

const codes: StaffRecords<SentCode> = {
  path: 'admin/verification-code',
  right: 'verification_code',
  table: 'verification-code',
  record: SentCode,
  // Any notifier other than "email" gets the face of a text message. The detail line joins only
  // what is there, so a code without a time shows its scope with no bullet left hanging.
  row: (sent, t, language) => ({
    face: sent.notifier === 'email' ? 'email' : 'sms',
    title: localizedDigits(`${sent.code} • ${sent.receiver}`, language),
    detail: [scopeText(sent, t), sent.createdAt && formatJalaliDateTime(sent.createdAt, language)]
      .filter(Boolean)
      .join(' • '),
    chips: chipOf(sent, t),
  }),
  empty: {
    icon: 'password',
    title: ['کدی نیست', 'No codes', 'لا توجد رموز'],
    message: ['هنوز کد تأییدی فرستاده نشده است.', 'No verification code has been sent.', 'لم يُرسل أي رمز تحقق.'],
  },
  deleting: { done: ['کد حذف شد', 'Code deleted', 'تم حذف الرمز'], policy: 'undoOnly' },
};

/**
 * The minus sign asks for descending order, which puts the latest code on top.
 */
export const CodesScreen = () => <RecordsPage query={{ sort: '-createdAt' }} records={codes} />;
