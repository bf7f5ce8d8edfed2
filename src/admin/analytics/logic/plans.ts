// Subscriptions by name: their plans, and the ways in which people get one.
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Plan } from './reports.ts';

export const planName = ({ title, code }: Plan): string => title || code;

const methods: Readonly<Record<string, TextTriple>> = {
  rial: ['خرید مستقیم', 'Direct purchase', 'شراء مباشر'],
  etebar: ['اعتبار معرفی دوستان', 'Referral credit', 'رصيد الإحالة'],
  admin: ['اعطای مدیر', 'Admin grant', 'منحة المشرف'],
  hediye: ['هدیه', 'Gift', 'هدية'],
  rayegan: ['طرح رایگان', 'Free plan', 'الخطة المجانية'],
};

const gateway = 'gateway:';

export function methodName(method: string, t: Texts): string {
  if (method.startsWith(gateway)) {
    const store = method.slice(gateway.length);
    return t(`خرید از ${store}`, `Purchase via ${store}`, `شراء عبر ${store}`);
  }
  return Object.hasOwn(methods, method) ? t(...methods[method]!) : method;
}
