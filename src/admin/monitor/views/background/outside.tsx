/*
 * Shows the outside services that the server calls as rows in a card, each opening a sheet with
 * fuller figures. The card passes each service object to a row, and pressing the row hands that
 * same object to the sheet, so both read one report and load nothing themselves. Icon, name and
 * state come from `outsideLook` and `serviceState` in both places, which keeps row and sheet in
 * agreement. They differ over errors: the row shows one only while no later success is known, the
 * sheet shows the last one regardless.
 */
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { outsideLook, serviceState } from '../../logic/kinds.ts';
import type { Outside } from '../../logic/reports.ts';
import { agoText, callsText, countText, percentText, toneOf, unknownFigure, workTimeText } from '../../logic/texts.ts';
import { sparseBars } from '../bars.ts';
import { Latin, Nothing, Remark, Row, Rows, TonePill } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * Rows keep the order of `services`, and an empty list gives a sentence instead of an empty card.
 * The service name is the React key, so two entries with one name would clash.
 */
export function OutsideCard({ services }: { services: readonly Outside[] }) {
  const { t } = useWriting();
  return (
    <TitledCard
      accentIcon
      icon="hub"
      subtitle={t(
        'آنچه سرور بیرون از خودش صدا می‌زند',
        'What the server calls beyond itself',
        'ما يستدعيه الخادم خارج نفسه',
      )}
      title={t('سرویس‌های بیرونی', 'Outside services', 'الخدمات الخارجية')}
    >
      {services.length === 0 ? (
        <Nothing>
          {t('هنوز سرویس بیرونی صدا زده نشده.', 'No outside service was called yet.', 'لم تُستدعَ أي خدمة خارجية بعد.')}
        </Nothing>
      ) : (
        <Rows>
          {services.map((service) => (
            <OutsideRow key={service.name} service={service} />
          ))}
        </Rows>
      )}
    </TitledCard>
  );
}

/** An error that a success followed is past. */
const presentError = ({ lastError, lastErrorAt, lastOkAt }: Outside) =>
  lastErrorAt && (!lastOkAt || lastOkAt < lastErrorAt) ? lastError : '';

/**
 * The detail line has three forms. With calls it joins their number, the share that failed and the
 * p95 time; without calls but with a known `lastCallAt` it says how long ago that was; with
 * neither it says that there were no calls. So a service that was quiet in the reported span still
 * differs from one with no known call.
 */
function OutsideRow({ service }: { service: Outside }) {
  const writing = useWriting();
  const { t } = writing;
  const { calls, failureRate, p95Ms, lastCallAt } = service;
  const { icon, label } = outsideLook(service);
  const state = serviceState(service.status);
  // `failureRate` is a fraction while `percentText` is given a percentage: 0.05 is passed as 5.
  // The sheet scales it in the same way.
  const failures = percentText(failureRate * 100, writing);
  // Empty when no error time is known or when the last success is as late as the error or later;
  // equal times count as recovered. An empty string is falsy, so the row then has no error line.
  const error = presentError(service);
  // Worked out for every row but used only when `calls` is 0 and `lastCallAt` is set.
  const last = agoText(lastCallAt, writing);
  return (
    <Row
      detail={
        <>
          {calls > 0
            ? [
                callsText(calls, writing),
                t(`${failures} خطا`, `${failures} failed`, `فشل ${failures}`),
                `\u2068p95\u2069 ${workTimeText(p95Ms, writing)}`,
              ].join(' • ')
            : lastCallAt
              ? t(`آخرین بار: ${last}`, `Last time: ${last}`, `آخر مرة: ${last}`)
              : t('بی‌فراخوانی', 'No calls', 'بلا استدعاءات')}
          {error && <Latin className="block text-danger">{error}</Latin>}
        </>
      }
      leading={<IconTile icon={icon} size={36} tone={state.tone} />}
      onPress={() => void showAppSheet(() => <OutsideSheet service={service} />)}
      title={t(...label)}
      trailing={<TonePill tone={state.tone}>{t(...state.label)}</TonePill>}
    />
  );
}

/**
 * The sheet draws the service object that the row's closure held when it was pressed, and it has
 * no subscription to the report. The chart appears only with calls, and its error line only with
 * failures; that line is mapped from the same `series` as the bars, so both have one value per
 * point in the same order.
 */
function OutsideSheet({ service }: { service: Outside }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  // `failures` is a count that decides whether the failure tile is judged at all, while
  // `failureRate` gives its text and its tone, with 2 and 10 percent as limits. `rejected` has its
  // own tile and remark, because a refusal is an answer and not a breakdown. `lastStatus` is
  // compared with null, so any number, even 0, is printed.
  const { name, calls, failures, rejected, failureRate, series, lastError, lastErrorAt, lastStatus } = service;
  const { icon, label } = outsideLook(service);
  const state = serviceState(service.status);
  return (
    <AppSheetFrame title={t(...label)}>
      <div className="flex flex-col gap-16">
        <p className="flex flex-wrap items-center gap-8">
          <Icon color={readableColorOf(state.tone)} name={icon} size={20} />
          <TonePill tone={state.tone}>{t(...state.label)}</TonePill>
          <Latin className="ms-auto text-caption text-text-muted">{name}</Latin>
        </p>
        <TileGrid>
          <FigureTile
            icon="call_made"
            title={t('فراخوانی', 'Calls', 'الاستدعاءات')}
            value={countText(calls, writing)}
          />
          <FigureTile
            icon="error_outline"
            judged={failures > 0}
            title={t('ناموفق', 'Failed', 'فشل')}
            tone={failures > 0 ? toneOf(failureRate * 100, 2, 10) : undefined}
            value={percentText(failureRate * 100, writing)}
          />
          <FigureTile icon="block" title={t('رد شده', 'Refused', 'مرفوضة')} value={countText(rejected, writing)} />
          <FigureTile
            icon="timelapse"
            title={t('تأخیر p95', 'Latency p95', 'التأخير p95')}
            value={workTimeText(service.p95Ms, writing)}
          />
          <FigureTile
            icon="check"
            title={t('آخرین موفقیت', 'Last success', 'آخر نجاح')}
            value={agoText(service.lastOkAt, writing)}
          />
          <FigureTile
            icon="tag"
            title={t('آخرین کد پاسخ', 'Last answer', 'آخر إجابة')}
            value={lastStatus === null ? unknownFigure : countText(lastStatus, writing)}
          />
        </TileGrid>
        {rejected > 0 && (
          <Remark>
            {t(
              'پاسخ داده، ولی درخواست را نپذیرفته؛ خرابی سرویس نیست.',
              'It answered but refused the request; the service itself works.',
              'أجابت لكنها رفضت الطلب؛ والخدمة نفسها تعمل.',
            )}
          </Remark>
        )}
        {calls > 0 && (
          <section>
            <PartHeading>
              {t('فراخوانی (ستون) و خطا (خط)', 'Calls (bars) and errors (line)', 'الاستدعاءات (أعمدة) والأخطاء (خط)')}
            </PartHeading>
            <BarChart
              barWidth={8}
              color={colors.info}
              comparison={failures > 0 ? series.map((point) => point.failures) : undefined}
              comparisonColor={colors.danger}
              height={140}
              points={sparseBars(series, (point) => point.calls, writing)}
            />
          </section>
        )}
        {lastError && (
          <section>
            <PartHeading>{`${t('آخرین خطا', 'Last error', 'آخر خطأ')} • ${agoText(lastErrorAt, writing)}`}</PartHeading>
            <p className="mt-6 rounded-12 bg-danger-soft p-12 font-mono text-[0.6875rem] select-text" dir="ltr">
              {lastError}
            </p>
          </section>
        )}
      </div>
    </AppSheetFrame>
  );
}
