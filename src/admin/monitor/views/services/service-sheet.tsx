// One route: how it is used, why it refuses, and how long it takes.
import { formatNumber } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { FigureTile, ReportView, TileGrid } from '../../../common/index.ts';
import { areaLook } from '../../logic/kinds.ts';
import type { Refusals, Service, ServiceDetail } from '../../logic/reports.ts';
import { serviceTitle, shortRoute } from '../../logic/services.ts';
import { countText, dayText, msText, percentText, toneOf, type Writing } from '../../logic/texts.ts';
import { serviceOf } from '../../store/reports.ts';
import { openEndpoint } from '../api/endpoint-sheet.tsx';
import { sparseBars } from '../bars.ts';
import { PeriodBefore } from '../call-figures.tsx';
import { Latin, MethodBadge, Remark, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * The heading is drawn from the service that was passed in, while the figures come from a report
 * asked for by method, route and days. Title, path and area thus don't depend on that report, and
 * neither does the button to the users and recent calls, which stands outside ReportView.
 */
export function ServiceSheet({ service, days }: { service: Service; days: number }) {
  const { t } = useWriting();
  const { method, route, area, registered } = service;
  const { icon, label } = areaLook(area);
  return (
    <AppSheetFrame title={<Latin>{serviceTitle(service)}</Latin>}>
      <div className="flex flex-col gap-16">
        <p className="flex flex-wrap items-center gap-8 text-caption">
          <MethodBadge method={method} />
          <Latin className="font-bold select-text">{shortRoute(route)}</Latin>
          <span className="ms-auto flex items-center gap-5 text-text-muted">
            <Icon name={icon} size={15} />
            {t(...label)}
          </span>
          {!registered && <StatusChip label={t('دیگر نیست', 'Gone', 'لم تعد موجودة')} variant="warning" />}
        </p>
        <ReportView report={serviceOf(method, route, days)} title={t('سرویس', 'Service', 'الخدمة')}>
          {(detail) => <Detail detail={detail} />}
        </ReportView>
        <AppButton
          fullWidth
          icon="people"
          label={t('کاربران و فراخوانی‌های اخیر', 'Users and recent calls', 'المستخدمون وآخر الاستدعاءات')}
          onPress={() => openEndpoint(method, route)}
          variant="secondary"
        />
      </div>
    </AppSheetFrame>
  );
}

/**
 * Each entry holds the counter's key, the status as shown, and its words in the three languages.
 * The order here is the order of the pills. A mistyped key fails to compile, but a counter newly
 * added to Refusals is not demanded and would stay unseen until it gets an entry.
 */
const reasons: readonly (readonly [keyof Refusals, string, TextTriple])[] = [
  ['s400', '400', ['درخواست نامعتبر', 'invalid request', 'طلب غير صالح']],
  ['s401', '401', ['بدون نشست', 'not signed in', 'دون تسجيل دخول']],
  ['s403', '403', ['بدون اجازه', 'not allowed', 'غير مسموح']],
  ['s404', '404', ['پیدا نشد', 'not found', 'غير موجود']],
  ['s409', '409', ['تعارض', 'in conflict', 'تعارض']],
  ['s422', '422', ['مقدار نادرست', 'wrong values', 'قيم غير صحيحة']],
  ['s429', '429', ['تعداد زیاد', 'too many', 'عدد كبير']],
  ['other4xx', '4xx', ['سایر', 'others', 'أخرى']],
];

/** Up to which time the calls of a column were answered; the last holds all that took longer. */
function stepText(bounds: readonly number[], index: number, writing: Writing): string {
  const { language } = writing;
  // The index may lie one past the last bound, for the column of all slower calls, which then
  // borrows the last bound. With bounds 100 and 500, indexes 0 and 1 find their own, and index 2
  // gets 500 again.
  const bound = bounds[index] ?? bounds.at(-1);
  // Reached only when there are no bounds at all; the column then has no label.
  if (bound === undefined) return '';
  // From 1000 milliseconds on the bound is written in seconds with an s, so 2500 is formatted as
  // 2.5. Smaller bounds stay bare numbers, which the remark under the chart explains.
  const size = bound >= 1000 ? `${formatNumber(bound / 1000, { decimals: 1, language })}s` : countText(bound, writing);
  // The sign tells the borrowed bound from a real one: bounds 100 and 500 label three columns
  // ≤100, ≤500 and >500.
  return `${index < bounds.length ? '≤' : '>'}${size}`;
}
function Detail({ detail }: { detail: ServiceDetail }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  // Buckets and bounds belong together by position: the bucket at an index counts the calls up to
  // the bound at the same index. Reordering or filtering one without the other would put wrong
  // labels under the columns.
  const { service, window, series, boundsMs, buckets } = detail;
  // This service is the one in the loaded detail, not the one the sheet was opened with, so the
  // tiles agree with the charts and reasons below them.
  const { requests, s5xx, serverErrorRate, clientErrorRate, p50Ms, p95Ms, maxMs } = service;
  // Keeps the reasons that occurred, in the order of the table above. With 12 under s401 and 3
  // under s404 two pills appear, 401 first; with none, a remark says that nothing was refused.
  const refused = reasons.filter(([key]) => detail.reasons[key] > 0);
  // Both dates are written out up front, but the closing remark uses one: the last call if there
  // is one, else the start of the counted time.
  const [last, since] = [dayText(service.lastSeen, writing), dayText(window.coverageFrom, writing)];
  // Tones are held back where there is nothing to judge: server errors need at least one error,
  // latency at least one request. The error line is likewise left out of the first chart unless
  // some point has an error. The chart of answer times looks for a bucket above 0 rather than at
  // the array's length, because a list of zeros is not empty and would draw a chart without
  // columns.
  return (
    <>
      <TileGrid>
        <FigureTile
          icon="call_made"
          title={t('فراخوانی', 'Calls', 'الاستدعاءات')}
          value={countText(requests, writing)}
        />
        <FigureTile
          icon="error_outline"
          judged={s5xx > 0}
          title={t('خطای سرور', 'Server errors', 'أخطاء الخادم')}
          tone={s5xx > 0 ? toneOf(serverErrorRate * 100, 2, 5) : undefined}
          value={percentText(serverErrorRate * 100, writing)}
        />
        <FigureTile
          icon="block"
          title={t('رد شده (۴xx)', 'Refused (4xx)', 'مرفوضة (4xx)')}
          value={percentText(clientErrorRate * 100, writing)}
        />
        <FigureTile icon="timer" title={t('میانه', 'Median', 'الوسيط')} value={msText(p50Ms, writing)} />
        <FigureTile
          icon="timelapse"
          judged={requests > 0}
          title={t('تأخیر p95', 'Latency p95', 'التأخير p95')}
          tone={requests > 0 ? toneOf(p95Ms, 800, 2000) : undefined}
          value={msText(p95Ms, writing)}
        />
        <FigureTile
          icon="hourglass_bottom"
          title={t('بیشینه', 'At most', 'على الأكثر')}
          value={msText(maxMs, writing)}
        />
      </TileGrid>
      {window.sufficient && <PeriodBefore {...service} />}
      {series.length > 0 && (
        <section>
          <PartHeading>
            {t('فراخوانی (ستون) و خطا (خط)', 'Calls (bars) and errors (line)', 'الاستدعاءات (أعمدة) والأخطاء (خط)')}
          </PartHeading>
          <BarChart
            comparison={series.some((point) => point.s5xx > 0) ? series.map((point) => point.s5xx) : undefined}
            comparisonColor={colors.danger}
            height={140}
            points={sparseBars(series, (point) => point.requests, writing)}
          />
        </section>
      )}
      <section>
        <PartHeading>{t('چرا رد شدند؟', 'Why were they refused?', 'لماذا رُفضت؟')}</PartHeading>
        {refused.length === 0 ? (
          <Remark>{t('هیچ درخواستی رد نشده.', 'No request was refused.', 'لم يُرفض أي طلب.')}</Remark>
        ) : (
          <div className="flex flex-wrap gap-8 pt-8">
            {refused.map(([key, status, label]) => (
              <TonePill key={key} tone="warning">
                {t(`${status} ${label[0]}`, `${status} ${label[1]}`, `${status} ${label[2]}`)}
                {` • ${countText(detail.reasons[key], writing)}`}
              </TonePill>
            ))}
          </div>
        )}
      </section>
      {buckets.some((calls) => calls > 0) && (
        <section>
          <PartHeading>{t('پراکندگی زمان پاسخ', 'How long answers took', 'توزيع زمن الإجابة')}</PartHeading>
          <BarChart
            barWidth={12}
            color={colors.info}
            height={140}
            points={buckets.map((value, index) => ({ value, label: stepText(boundsMs, index, writing) }))}
          />
          <Remark>
            {t(
              'هر ستون: چند فراخوانی در آن زمان پاسخ گرفتند؛ بدون s یعنی میلی‌ثانیه.',
              'Each column: how many calls were answered in that time; in milliseconds where no s stands.',
              'كل عمود: كم استدعاءً أُجيب في ذلك الزمن؛ بالمللي ثانية ما لم تُكتب s.',
            )}
          </Remark>
        </section>
      )}
      <Remark>
        {service.lastSeen
          ? t(`آخرین بار: ${last}`, `Last called on ${last}`, `آخر استدعاء: ${last}`)
          : t(`از ${since} هرگز صدا زده نشده`, `Never called since ${since}`, `لم تُستدعَ منذ ${since}`)}
      </Remark>
    </>
  );
}
