// What all reports have in common: whose they are and in which direction they are read.
import { languageOptions } from '#core/model/language.ts';
import { appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { localeControllerProvider, tr } from '#core/state/language.ts';
import type { ExportDocument, ReportContent } from './export-document.ts';

/**
 * Name, direction and footer are taken from the store when this is called, so the report keeps the
 * language of that moment. The frame's fields come after the content and would win over fields of
 * the same name.
 */
export function withReportFrame(content: ReportContent): ExportDocument {
  // Has to be a full address, since new URL throws on anything it cannot parse; only the host is
  // shown.
  const { downloadPageUrl } = appStore().get(appEnvironmentProvider);
  return {
    ...content,
    brand: {
      name: tr('وارنو', 'Varnu', 'وارنو'),
      tagline: tr('مدیریت مالی شخصی', 'Personal finance', 'إدارة المال الشخصي'),
      colorHex: '#0F4D3F',
      webAddress: new URL(downloadPageUrl).host,
    },
    rtl: languageOptions[appStore().get(localeControllerProvider)].rightToLeft,
    footerNote: tr(
      'این گزارش توسط اپلیکیشن وارنو تهیه شده است.',
      'This report was made with the Varnu app.',
      'أُعدّ هذا التقرير بتطبيق وارنو.',
    ),
  };
}
