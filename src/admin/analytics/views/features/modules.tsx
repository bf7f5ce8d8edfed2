/*
 * Compares the modules by users, share, weekly use and retention in one sortable table.
 * ModulesBlock loads the 'modules' report, and the list of columns says which field each column
 * reads and how it is written. Two sets of days meet here: the active users belong to the chosen
 * period, while the newcomers behind the retention figures have their own first and last day in
 * the report.
 */
import { inSentence } from '#core/model/format.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { moduleName } from '../../logic/areas.ts';
import { type FigureKind, figureText } from '../../logic/figure-text.ts';
import { daysText, type Period } from '../../logic/period.ts';
import type { ModuleUse } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block } from '../block.tsx';
import { useWriting } from '../figures.tsx';
import { useOtherDays } from '../overview/north-star.tsx';
import { SortableTable } from '../sortable-table.tsx';

/**
 * Each entry holds the field, the way to format it and the heading, in the order of the columns on
 * screen. The const assertion keeps the field names literal, so row[name] stays typed; satisfies
 * checks field and format. The heading is only unknown at this point and gets its check where
 * SortableTable receives it.
 */
const columns = [
  ['users', 'count', ['کاربر', 'Users', 'المستخدمون']],
  ['sharePct', 'percent', ['سهم', 'Share', 'الحصة']],
  ['medianUsesPerWeek', 'average', ['در هفته', 'A week', 'أسبوعيًا']],
  ['retentionUsersPct', 'percent', ['ماندگاری', 'Stayed', 'بقوا']],
  ['retentionNonUsersPct', 'percent', ['ماندگاری بقیه', 'Others stayed', 'بقي غيرهم']],
] as const satisfies readonly (readonly [keyof ModuleUse, FigureKind, unknown])[];

export function ModulesBlock({ period }: { period: Period }) {
  // The hooks are called here rather than in the function given to Block, because that function is
  // not a component. It uses their results from this scope.
  const writing = useWriting();
  const { t, language } = writing;
  const otherDays = useOtherDays(period);
  const title = t('ماژول‌ها', 'Modules', 'الوحدات');
  const detail = t(
    'کدام بخش‌ها چند کاربر فعال دارند و ماندگاری استفاده‌کننده چقدر است',
    'Which modules have how many active users, and how retention compares',
    'أي الوحدات لديها كم مستخدم نشط، وكيف يقارن البقاء',
  );
  // Other days, if there is such a text, lead the detail, so the reader meets them before the
  // explanation.
  return (
    <Block detail={otherDays ? `${otherDays} · ${detail}` : detail} report={reportOf('modules', period)} title={title}>
      {({ modules, activeUsers, cohortFrom, cohortTo }) => {
        // The newcomers are dated by cohortFrom and cohortTo instead of the period, as retention
        // is measured on that group. Both texts are made once and put into all three languages.
        const [active, cohort] = [inSentence(activeUsers), daysText(cohortFrom, cohortTo, t, language)];
        // Only the list of modules decides about the empty notice; activeUsers may be above zero
        // and still not be shown.
        return modules.length === 0 ? (
          <EmptyNotice
            title={t(
              'هنوز داده‌ای برای ماژول‌ها در این بازه ثبت نشده',
              'No module data in this period yet',
              'لا توجد بيانات للوحدات في هذه الفترة بعد',
            )}
          />
        ) : (
          <AppCard>
            <p className="pb-8 text-caption text-text-secondary">
              {t(
                `کاربران فعال: ${active} • تازه‌واردهای ${cohort}`,
                `Active users: ${active} • Newcomers of ${cohort}`,
                `المستخدمون النشطون: ${active} • القادمون الجدد ${cohort}`,
              )}
            </p>
            <SortableTable
              columns={columns.map(([name, kind, label]) => ({
                label,
                // The column sorts by the field itself, so rounding or local digits in the shown
                // text cannot affect the order.
                valueOf: (row: ModuleUse) => row[name],
                // Kind comes from the column entry: a share is written as a percentage, weekly use
                // as an average, users as a count.
                view: (row: ModuleUse) => figureText(kind, row[name], writing),
              }))}
              head={{
                label: ['ماژول', 'Module', 'الوحدة'],
                // The module key identifies the row, while the reader sees its name, given as
                // three wordings that are spread into t.
                view: ({ module }) => t(...moduleName(module)),
              }}
              keyOf={({ module }) => module}
              label={title}
              rows={modules}
              sortedBy={1}
            />
            <p className="pt-10 text-label-small text-text-muted">
              {t(
                '«استفاده» یعنی باز کردن یکی از صفحه‌های ماژول. سهم: از کاربران فعال. در هفته: میانه‌ی بازدید هر کاربر. ماندگاری: از تازه‌واردهای آن روزها که ماژول را در ماه اولشان باز کردند، چند درصد ۳۰ تا ۳۶ روز پس از اولین بازدید دوباره آمدند؛ کنارش همین عدد برای بقیه.',
                '“Use” means opening one of the module’s screens. Share: of active users. A week: median views per user. Stayed: of the newcomers of those days who opened the module in their first month, the share that came again 30 to 36 days after their first visit; beside it the same for all others.',
                '«الاستخدام» يعني فتح إحدى شاشات الوحدة. الحصة: من المستخدمين النشطين. أسبوعيًا: وسيط المشاهدات لكل مستخدم. بقوا: من قدموا في تلك الأيام وفتحوا الوحدة في شهرهم الأول ثم عادوا بعد ٣٠ إلى ٣٦ يومًا من زيارتهم الأولى؛ وبجانبه الرقم نفسه لغيرهم.',
              )}
            </p>
          </AppCard>
        );
      }}
    </Block>
  );
}
