// The report in which all buildings are exported.
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { Building } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import type { ReportContent } from '#features/export/index.ts';
import { floorsText, nameOf, typeText, unitsText } from './texts.ts';

/**
 * Builds the content of the buildings report as plain data, with texts and digits in the chosen
 * language. The time is passed in and not read here, so the same input gives the same report.
 */
export function buildingsReport(buildings: readonly Building[], language: AppLanguage, now: number): ReportContent {
  const t = textsIn[language];
  const number = (value: number) => formatNumber(value, { language });
  // Used twice: as it is among the filters, and with a tone and emphasis at the head of the
  // summary.
  const count = { label: t('تعداد ساختمان', 'Building count', 'عدد المباني'), value: number(buildings.length) };
  // Buildings with 12 and 8 units give 20; an empty list gives 0.
  const unitCount = buildings.reduce((sum, building) => sum + building.unitCount, 0);
  // Cells are matched to columns by position, so a column that is added or moved needs the same
  // change in each row. Blank addresses and house numbers become a dash, as does a floor count of
  // null, while a count of 0 is shown as a number.
  return {
    title: t('گزارش ساختمان‌ها', 'Buildings report', 'تقرير المباني'),
    summaryHeading: t('خلاصه‌ی ساختمان‌ها', 'Buildings summary', 'ملخص المباني'),
    filters: [count],
    summary: [
      { ...count, tone: 'net', emphasis: true },
      { label: t('مجموع واحدها', 'Total units', 'إجمالي الوحدات'), value: number(unitCount), tone: 'neutral' },
    ],
    columns: [
      { title: t('ردیف', 'Row', 'صف'), width: 1 },
      { title: t(...words.name), width: 3 },
      { title: t('آدرس', 'Address', 'العنوان'), width: 4 },
      { title: t('پلاک', 'House no.', 'رقم المبنى'), width: 2 },
      { title: t(...words.type), width: 2 },
      { title: unitsText(t), width: 2, alignEnd: true },
      { title: floorsText(t), width: 2, alignEnd: true },
    ],
    rows: buildings.map((building, index) => [
      number(index + 1),
      nameOf(t, building),
      building.address.trim() || '-',
      building.plaque.trim() || '-',
      typeText(t, building),
      number(building.unitCount),
      building.floorCount === null ? '-' : number(building.floorCount),
    ]),
    rowTones: [],
    sections: [],
    generatedLine: t('تاریخ تهیه: ', 'Generated: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language),
    fileName: 'buildings-report',
  };
}
