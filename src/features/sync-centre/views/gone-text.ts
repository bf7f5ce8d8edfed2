// Said of a record that the server does not have.
import type { Texts } from '#core/model/language.ts';

export const goneText = (t: Texts) =>
  t(
    'این ردیف روی سرور نیست (شاید جای دیگری حذف شده). می‌توانید «ساخت روی سرور» را بزنید یا رد کنید.',
    'This row isn’t on the server (it may have been deleted elsewhere). You can create it on the server or discard it.',
    'هذا العنصر غير موجود على الخادم (قد يكون حُذف في مكان آخر). يمكنك إنشاؤه على الخادم أو تجاهله.',
  );
