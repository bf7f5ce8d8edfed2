/*
 * Names a role type in the reader's language; whatever isn't root or admin reads as User.
 */
import type { Texts } from '#core/model/language.ts';

export function roleTypeText(type: string, t: Texts): string {
  if (type === 'root') return t('ریشه (دسترسی کامل)', 'Root (full access)', 'جذر (وصول كامل)');
  return type === 'admin' ? t('مدیر', 'Admin', 'مدير') : t('کاربر', 'User', 'مستخدم');
}
