// What the server’s own works are called, where it warns of them and on the pages of the office.
import type { TextTriple } from './language.ts';

/**
 * Two lookup tables give Persian, English and Arabic titles, in that order: one for background
 * jobs by job name, the other for logs by table name. The keys are plain strings, so the compiler
 * does not notice a renamed job or table that no longer matches its entry. A name without an entry
 * gives undefined, which whoever looks it up has to handle. Each triple needs its texts in the
 * same order, since only the position tells the language.
 */
export const jobTitles: Readonly<Record<string, TextTriple>> = {
  'reminder.fire': ['ارسال یادآورها', 'Sending reminders', 'إرسال التذكيرات'],
  'campaign.run': ['کمپین‌ها', 'Campaigns', 'الحملات'],
  'price.tell': ['قیمت‌های تازه', 'New prices', 'الأسعار الجديدة'],
  'website.build': ['ساختن وب‌سایت', 'Building the website', 'بناء الموقع'],
  'monitor.flush': ['ذخیره‌ی آمار پایش', 'Saving the monitor’s figures', 'حفظ أرقام المراقبة'],
  'monitor.prune': ['پاک کردن گزارش‌های قدیمی', 'Deleting old logs', 'حذف السجلات القديمة'],
};

/** By the names of their tables. */
export const logTitles: Readonly<Record<string, TextTriple>> = {
  call: ['درخواست‌ها', 'Requests', 'الطلبات'],
  edit: ['تغییرها', 'Changes', 'التغييرات'],
  telemetry: ['گزارش‌های اپ', 'Reports of the app', 'تقارير التطبيق'],
  sentCode: ['کدهای فرستاده‌شده', 'Codes that were sent', 'الرموز المرسلة'],
  errorEvent: ['خطاها', 'Errors', 'الأخطاء'],
  securityEvent: ['ورودها و رویدادهای امنیتی', 'Sign-ins and security', 'تسجيلات الدخول والأمان'],
  alertEpisode: ['هشدارهای گذشته', 'Past alerts', 'التنبيهات السابقة'],
  outsideCall: ['سرویس‌های بیرونی', 'Outside services', 'الخدمات الخارجية'],
  vitals: ['روند منابع', 'Trend of resources', 'مسار الموارد'],
  routeSpread: ['زمان پاسخ سرویس‌ها', 'How fast services answered', 'زمن استجابة الخدمات'],
  jobDay: ['کارهای پس‌زمینه', 'Background jobs', 'مهام الخلفية'],
  syncDay: ['همگام‌سازی', 'Synchronisation', 'المزامنة'],
  tableSize: ['رشد جدول‌ها', 'Growth of tables', 'نمو الجداول'],
};
