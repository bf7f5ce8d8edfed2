// The report in which all groups are exported.
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateTime } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { Dong, DongMember } from '#core/model/records/dong.ts';
import { words } from '#core/model/words.ts';
import type { ReportContent } from '#features/export/index.ts';

/**
 * Turns groups and members into a finished report without reading any store: the time and the
 * language come in as arguments. Counts are taken per group and used both for the total and for
 * the rows. Each row lists its cells in the order of `columns`, so a column added or moved needs
 * the same change in `rows`.
 */
export function groupsReport(
  groups: readonly Dong[],
  members: readonly DongMember[],
  language: AppLanguage,
  now: number,
): ReportContent {
  const t = textsIn[language];
  const number = (value: number) => formatNumber(value, { language });
  // Counts by group id alone, whatever the status of a member.
  const countIn = ({ id }: Dong) => members.filter(({ dongId }) => dongId === id).length;
  // Shared by the filters and the summary, so both show the same figure.
  const groupCount = { label: t('تعداد گروه', 'Group count', 'عدد المجموعات'), value: number(groups.length) };
  // Summed over the listed groups, not taken from `members.length`: with groups of 3 and 2 and one
  // member of an unlisted group it gives 5, which matches the column.
  const memberCount = groups.reduce((sum, group) => sum + countIn(group), 0);
  return {
    title: t('گزارش گروه‌های دنگ', 'Dong groups report', 'تقرير مجموعات الدونغ'),
    summaryHeading: t('خلاصه‌ی گروه‌ها', 'Groups summary', 'ملخص المجموعات'),
    filters: [groupCount],
    summary: [
      { ...groupCount, tone: 'net', emphasis: true },
      { label: t('مجموع اعضا', 'Total members', 'مجموع الأعضاء'), value: number(memberCount), tone: 'neutral' },
    ],
    columns: [
      { title: t('ردیف', 'Row', 'صف'), width: 1 },
      { title: t(...words.title), width: 4 },
      { title: t('اعضا', 'Members', 'الأعضاء'), width: 2, alignEnd: true },
      { title: t('کد دعوت', 'Invite code', 'رمز الدعوة'), width: 3 },
    ],
    rows: groups.map((group, index) => [
      number(index + 1),
      group.title.trim() || t(...words.untitled),
      number(countIn(group)),
      group.inviteCode || '-',
    ]),
    rowTones: [],
    sections: [],
    generatedLine: t('تاریخ تهیه: ', 'Generated: ', 'تاريخ الإنشاء: ') + formatJalaliDateTime(now, language),
    fileName: 'dong-report',
  };
}
