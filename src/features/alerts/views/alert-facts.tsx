// What one alert says: what it waits for, how far the value is, and when it rang.
import { useAtomValue } from 'jotai';
import { isRelative, isTriggered, progressOf } from '#core/model/alerts/condition.ts';
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import { alertValueText, awaitedText } from '#core/model/alerts/wording.ts';
import { formatNumber } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { priceHistoryOf } from '#core/money/assets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { alertTitle } from '../logic/alert-list.ts';
import { isWatchedGoneProvider, watchedNameProvider } from '../store/references.tsx';
import { alertWriterProvider } from '../store/wording.ts';
import { gone, goneText, lookOf, stateOf } from './looks.ts';
import { SourceTile } from './source-tile.tsx';

/**
 * Joins the stored alert with two things worked out on the spot: the name of what it watches and
 * whether that is gone. Both providers give a function, which is called here with the alert. The
 * titleId lets a surrounding row be labelled by the title that is drawn here.
 */
export function AlertFacts({ alert, titleId }: { alert: Hoshdar; titleId?: string }) {
  const t = useTexts();
  const writer = useAtomValue(alertWriterProvider);
  const name = useAtomValue(watchedNameProvider)(alert);
  const isGone = useAtomValue(isWatchedGoneProvider)(alert);
  // Being gone outranks the alert's own state: the chip, the sentence below the title and the
  // missing progress bar all follow isGone. Otherwise a deleted record would still be described as
  // something that the alert waits for.
  const { label, icon, variant } = isGone ? gone : stateOf(alert);
  const progress = progressOf(alert);
  // A relative threshold is a percentage of change, so it can't be drawn as a line among prices;
  // such alerts get no chart. The test for marjaId is also what the non-null assertion in Prices
  // rests on.
  const hasPrices = alert.manba === 'daraei_gheymat' && alert.marjaId && !isRelative(alert.shart);
  return (
    <div
      className={`capped-growth flex flex-col gap-10 rounded-16 border p-14 ${isTriggered(alert) ? 'border-success/50' : 'border-border'} ${alert.faal ? '' : 'grayscale'}`}
    >
      <div className="flex items-start gap-12">
        <SourceTile source={alert.manba} />
        <div className="flex whole-words flex-col gap-4">
          <p className="flex flex-wrap items-center justify-between gap-x-8 gap-y-4">
            <span className="line-clamp-2 text-body font-bold" id={titleId}>
              {alertTitle(t, alert)}
            </span>
            <StatusChip icon={icon} label={t(...label)} variant={variant} />
          </p>
          <p className="text-caption text-text-secondary">
            {isGone ? t(...goneText(alert)) : awaitedText(alert, name, writer)}
          </p>
        </div>
      </div>
      {hasPrices && <Prices alert={alert} />}
      {progress !== null && !isGone && <ProgressTrack color={lookOf(alert.manba).color} height={6} value={progress} />}
      <History alert={alert} />
    </div>
  );
}

const days = 14;
/**
 * With 0, 1 or 2 prices the chart is left out; from 3 on it is drawn.
 */
const fewest = 3;

function Prices({ alert: { manba, marjaId, astane } }: { alert: Hoshdar }) {
  // A history that is still loading or has failed without a value counts as empty, so it falls
  // under the limit below and shows nothing, with no message of its own.
  const prices = useAtomValue(priceHistoryOf(marjaId!, 'days', days)).value ?? [];
  if (prices.length < fewest) return null;
  return (
    <Sparkline
      height={34}
      lineColor={lookOf(manba).color}
      reference={readAmount(astane)}
      values={prices.map(({ price }) => price)}
    />
  );
}

function History({ alert }: { alert: Hoshdar }) {
  const { manba, akharinMeghdar, akharinMeghdarAt, akharinShellikAt, tedadShellik } = alert;
  const t = useTexts();
  const language = useLanguage();
  const writer = useAtomValue(alertWriterProvider);
  // Stays falsy for an alert that never rang, which picks the "Never alerted yet" text below.
  const lastRang = akharinShellikAt && formatJalaliDateLong(akharinShellikAt, language);
  // The date of the last value, not the value, decides whether it is shown, so a last value of
  // zero is still written. The count appears from the second ring on: at 1 the date of the last
  // alert already says it.
  return (
    <p className="flex flex-wrap items-center gap-x-10 gap-y-4 text-caption text-text-muted">
      {akharinMeghdarAt && (
        <span className="flex items-center gap-4 font-bold text-text-secondary">
          <Icon className="text-icon-muted" name="speed" size={15} />
          {alertValueText(readAmount(akharinMeghdar), alertSourceOf(manba).unit, writer)}
        </span>
      )}
      <span>
        {lastRang
          ? t(`آخرین هشدار: ${lastRang}`, `Last alert: ${lastRang}`, `آخر تنبيه: ${lastRang}`)
          : t('هنوز هشداری نداده', 'Never alerted yet', 'لم ينبّه بعد')}
      </span>
      {tedadShellik > 1 && (
        <span className="rounded-full bg-neutral-soft px-8 py-1 font-bold">
          {t(`${tedadShellik} بار`, `${formatNumber(tedadShellik, { language })} times`, `${tedadShellik} مرات`)}
        </span>
      )}
    </p>
  );
}
