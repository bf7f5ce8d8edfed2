// What a figure means, how it went in the last day, and what one can do about it.
import { useState } from 'react';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { StepSlider } from '#core/ui/charts/step-slider.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf, type ReadableColor, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { clockText } from '../logic/texts.ts';

/**
 * values and times belong together by index: times[3] is the moment of values[3], or null where it
 * isn’t known. write turns a value into text with its unit, so the sheet needn’t know what is
 * measured.
 */
export interface Trend {
  readonly values: readonly number[];
  readonly times: readonly (string | null)[];
  readonly write: (value: number) => string;
}

/**
 * All texts come ready, in the language of the reader. A missing threshold, hint or trend leaves
 * out its part; a missing detail is replaced by “Now”, and a missing tone by 'primary'.
 */
export interface ExplainedFigure {
  readonly icon: IconName;
  readonly title: string;
  readonly value: string;
  readonly tone?: ReadableColor | undefined;
  readonly meaning: string;
  /** Stands below the value. */
  readonly detail?: string | undefined;
  /** From where on it is an alert. */
  readonly threshold?: string | undefined;
  readonly hint?: string | undefined;
  readonly trend?: Trend | undefined;
}

/**
 * Shows the figure as it was when handed over: a newer value doesn’t reach a sheet that is already
 * open.
 */
export const explain = (figure: ExplainedFigure) => void showAppSheet(() => <FigureSheet {...figure} />);

function FigureSheet(figure: ExplainedFigure) {
  const t = useTexts();
  // An empty value hides its line, since it is tested for being truthy. detail is tested with ??,
  // so an empty text given on purpose stays empty and isn’t replaced by “Now”.
  const { icon, title, value, tone = 'primary', meaning, detail, threshold, hint, trend } = figure;
  const color = readableColorOf(tone);
  return (
    <AppSheetFrame title={title}>
      <div className="flex flex-col gap-16">
        <div
          className="flex flex-wrap items-center gap-12 rounded-16 p-14"
          style={{ background: tintOf(colorOf(tone), 9) }}
        >
          <Icon color={color} name={icon} size={24} />
          <div className="whole-words">
            {value && (
              <p className="text-headline font-black" style={{ color }}>
                <bdi>{value}</bdi>
              </p>
            )}
            <p className="text-caption text-text-muted">{detail ?? t('مقدار فعلی', 'Now', 'الآن')}</p>
          </div>
          {threshold && (
            <div className="text-end">
              <p className="font-bold">
                <bdi>{threshold}</bdi>
              </p>
              <p className="text-caption text-text-muted">{t('آستانه‌ی هشدار', 'Alert from', 'حد التنبيه')}</p>
            </div>
          )}
        </div>
        {trend && trend.values.length > 1 && <TrendPart tone={tone} trend={trend} />}
        <section>
          <PartHeading>{t('این عدد یعنی چه؟', 'What does it mean?', 'ماذا يعني هذا؟')}</PartHeading>
          <p className="pt-4 text-body text-text-secondary">{meaning}</p>
        </section>
        {hint && (
          <section>
            <PartHeading>
              <Icon className="text-warning" name="lightbulb_outline" size={18} />
              {t('چه کار کنم؟', 'What can I do?', 'ماذا أفعل؟')}
            </PartHeading>
            <p className="pt-4 text-body text-text-secondary">{hint}</p>
          </section>
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Draws the line of the trend with a slider to read single values from it. It is only used for
 * more than one value, so last is at least 1 and the slider has somewhere to go.
 */
function TrendPart({ trend: { values, times, write }, tone }: { trend: Trend; tone: ReadableColor }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const last = values.length - 1;
  // Begins at the newest value. With 24 values last is 23; moving to 5 puts values[5] and the
  // clock of times[5] into the title, and the reset, offered only away from 23, leads back there.
  // The index is kept in state and isn’t fitted to another length, which suits a trend that stays
  // the same while the sheet is open.
  const [chosen, setChosen] = useState(last);
  // Names both the end of the slider and the button that returns to it, so the two can’t drift
  // apart.
  const now = t('اکنون', 'Now', 'الآن');
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>{t('۲۴ ساعت گذشته', 'Last 24 hours', 'آخر 24 ساعة')}</PartHeading>
      <Sparkline height={72} lineColor={colors[tone]} values={values} />
      <StepSlider
        endLabel={now}
        onChanged={setChosen}
        onReset={chosen === last ? undefined : () => setChosen(last)}
        resetLabel={now}
        selectedIndex={chosen}
        startLabel={clockText(times[0] ?? null, { t, language })}
        stepCount={values.length}
        title={`${write(values[chosen] ?? 0)} • ${clockText(times[chosen] ?? null, { t, language })}`}
      />
    </section>
  );
}
