// What all reports have in common: whose they are and in which direction they are read.
import { languageOptions } from '#core/model/language.ts';
import { appStore } from '#core/state/app-store.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { localeControllerProvider } from '#core/state/language.ts';
import type { ExportDocument, ReportContent } from './export-document.ts';

/** Name and note are Persian in every language. */
export function withReportFrame(content: ReportContent): ExportDocument {
  const { downloadPageUrl } = appStore().get(appEnvironmentProvider);
  return {
    ...content,
    brand: {
      name: 'وارنو',
      tagline: 'مدیریت مالی شخصی',
      colorHex: '#0F4D3F',
      webAddress: new URL(downloadPageUrl).host,
    },
    rtl: languageOptions[appStore().get(localeControllerProvider)].rightToLeft,
    footerNote: 'این گزارش توسط اپلیکیشن وارنو تهیه شده است.',
  };
}
