// Subscriptions by name: their plans, and the ways in which people get one.
import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { storeNames } from '#core/model/store-names.ts';
import type { Plan } from './reports.ts';

/**
 * An empty title falls back to the code too, which ?? would not do.
 */
export const planName = ({ title, code }: Plan): string => title || code;

const methods: Readonly<Record<string, TextTriple>> = {
  rial: ['خرید مستقیم', 'Direct purchase', 'شراء مباشر'],
  etebar: ['اعتبار معرفی دوستان', 'Referral credit', 'رصيد الإحالة'],
  admin: ['اعطای مدیر', 'Admin grant', 'منحة المشرف'],
  hediye: ['هدیه', 'Gift', 'هدية'],
  rayegan: ['طرح رایگان', 'Free plan', 'الخطة المجانية'],
};

/**
 * What follows the prefix is looked up in storeNames.
 */
const gateway = 'gateway:';

export function methodName(method: string, t: Texts): string {
  if (method.startsWith(gateway)) {
    const key = method.slice(gateway.length);
    // An unknown gateway is shown by its bare key in each language.
    const [fa, en, ar] = memberOf<TextTriple>(storeNames, key) ?? [key, key, key];
    return t(`خرید از ${fa}`, `Purchase via ${en}`, `شراء عبر ${ar}`);
  }
  // Looks at own keys only, so a method called 'constructor' does not find what objects inherit.
  // Unknown methods are shown as they came.
  return Object.hasOwn(methods, method) ? t(...methods[method]!) : method;
}
