// Small things of which the monitor's cards are made.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Checkbox } from 'react-aria-components/Checkbox';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, type ReadableColor, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { methodTone } from '../logic/texts.ts';

/** What a section says while it has nothing to show. */
export const Nothing = ({ children }: { children?: ReactNode }) => {
  // The standard sentence steps in only for null or undefined; an empty string given as children
  // is kept and draws an empty paragraph.
  const t = useTexts();
  return (
    <p className="py-8 text-center text-caption text-text-muted">
      {children ??
        t('در این بازه چیزی ثبت نشده است.', 'Nothing was recorded in this period.', 'لم يُسجَّل شيء في هذه الفترة.')}
    </p>
  );
};

export const Remark = ({ children }: { children: ReactNode }) => (
  <p className="pt-8 text-caption text-text-muted">{children}</p>
);

/** A pill in the colour of what it says. */
export const TonePill = ({ tone, children }: { tone: ReadableColor; children: ReactNode }) => (
  <span
    className="inline-flex max-w-full shrink-0 items-center rounded-full px-8 py-3 text-label-small font-bold"
    style={{ background: tintOf(colorOf(tone)), color: readableColorOf(tone) }}
  >
    <bdi className="truncate">{children}</bdi>
  </span>
);

/**
 * An empty method is drawn as a dash, and the width is fixed, so what follows the badge lines up
 * from row to row. The empty text still goes to methodTone, which must return a tone for it.
 */
export const MethodBadge = ({ method }: { method: string }) => (
  <span
    className="inline-block w-48 shrink-0 rounded-full py-3 text-center text-[0.5625rem] leading-normal font-black"
    style={{ background: tintOf(colorOf(methodTone(method))), color: readableColorOf(methodTone(method)) }}
  >
    {method || '—'}
  </span>
);

/** A path or another text that is read from left to right in every language. */
export const Latin = ({ children, className = '' }: { children: ReactNode; className?: string }) => (
  <bdi className={`wrap-anywhere ${className}`} dir="ltr">
    {children}
  </bdi>
);

/**
 * The text and the bar are given separately and nothing ties them together: the caller keeps them
 * in step, such as 78% beside 0.78.
 */
export interface MeterProps {
  label: string;
  value: string;
  /** From 0 to 1. */
  fraction: number;
  tone: ReadableColor;
}

/**
 * The fraction goes on to the track as it comes, without being clamped here.
 */
export const Meter = ({ label, value, fraction, tone }: MeterProps) => (
  <div>
    <p className="flex flex-wrap justify-between gap-x-12 pb-5 text-caption font-bold">
      <span>{label}</span>
      <span style={{ color: readableColorOf(tone) }}>{value}</span>
    </p>
    <ProgressTrack color={colorOf(tone)} value={fraction} />
  </div>
);

/**
 * Takes a CSS colour, not a palette name as the pill and the meter do, so it can match whatever
 * colour a chart was drawn in.
 */
export const Legend = ({ color, children }: { color: string; children: ReactNode }) => (
  <span className="flex items-center gap-6 text-caption text-text-secondary">
    <span className="size-9 shrink-0 rounded-full" style={{ background: color }} />
    {children}
  </span>
);

export interface RowProps {
  leading?: ReactNode;
  title: ReactNode;
  detail?: ReactNode;
  trailing?: ReactNode;
  /**
   * The explicit undefined lets a caller pass the handler conditionally, even where optional
   * properties are checked exactly.
   */
  onPress?: (() => void) | undefined;
}

/** One line of a list; with somewhere to go it is a button. */
export function Row({ leading, title, detail, trailing, onPress }: RowProps) {
  // Built once for both forms, so a row looks the same with and without a press. It uses spans
  // because a button may not hold block elements such as p or div; the arrow appears only if there
  // is a handler.
  const content = (
    <>
      {leading}
      <span className="whole-words basis-[6rem]">
        <span className="block text-body font-bold wrap-anywhere">{title}</span>
        {detail && <span className="block text-caption text-text-muted">{detail}</span>}
      </span>
      <span className="ms-auto flex items-center gap-6 text-end">
        {trailing}
        {onPress && <Icon className="shrink-0 text-text-faint" name="chevron_right" size={18} />}
      </span>
    </>
  );
  const look = 'flex w-full flex-wrap items-center gap-x-10 gap-y-4 py-8 text-start';
  // Without a handler the row is a plain div, so the keyboard doesn't stop at a line that does
  // nothing.
  if (!onPress) return <div className={look}>{content}</div>;
  // The tick comes before the handler, so that slow work in the handler doesn't hold it back.
  const press = () => {
    tick();
    onPress();
  };
  return (
    <Button className={`${look} rounded-8 transition-colors data-pressed:bg-surface-muted`} onPress={press}>
      {content}
    </Button>
  );
}

/**
 * A box needs a label or a name to be announced at all. If both are given, assistive technology
 * reads the name instead of the visible label.
 */
export interface TickBoxProps {
  isTicked: boolean;
  onChanged: (isTicked: boolean) => void;
  label?: ReactNode;
  /** Where nothing is written beside it. */
  name?: string;
  disabled?: boolean;
}

/**
 * Controlled by the caller: the mark follows isTicked, so a change that onChanged doesn't store
 * leaves the box as it was. The before layer reaches past both sides to widen the area that takes
 * a press, and needs the relative position to stay bound to this box.
 */
export const TickBox = ({ isTicked, onChanged, label, name, disabled = false }: TickBoxProps) => (
  <Checkbox
    aria-label={name}
    className="relative flex min-h-44 items-center gap-10 text-body before:absolute before:-inset-x-8 before:inset-y-0 data-disabled:opacity-40"
    isDisabled={disabled}
    isSelected={isTicked}
    onChange={(next) => {
      tick();
      onChanged(next);
    }}
  >
    <span
      className={`grid size-22 shrink-0 place-items-center rounded-8 border-[1.5px] text-on-primary ${isTicked ? 'border-primary-deep bg-primary-deep' : 'border-outline'}`}
    >
      {isTicked && <Icon name="check" size={15} />}
    </span>
    {label}
  </Checkbox>
);

/**
 * The lines are drawn between direct children, so rows wrapped together in one element lose the
 * lines between them.
 */
export const Rows = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-col divide-y divide-border">{children}</div>
);

/**
 * Every period a filter offers needs an entry here. DaysFilter asserts that the label exists, and
 * spreading a missing one would throw while drawing. The 14 is no default option and serves
 * callers that ask for it.
 */
const daysLabels: Readonly<Record<number, TextTriple>> = {
  1: words.today,
  7: ['۷ روز', '7 days', '7 أيام'],
  14: ['۱۴ روز', '14 days', '14 يومًا'],
  30: ['۳۰ روز', '30 days', '30 يومًا'],
  90: ['۹۰ روز', '90 days', '90 يومًا'],
};

export interface DaysFilterProps {
  days: number;
  options?: readonly number[];
  onChanged: (days: number) => void;
}

/**
 * The segments use text keys, so the number goes out as text and comes back as a number: 7, "7",
 * 7. If days isn't among the options, no segment matches the selected key.
 */
export function DaysFilter({ days, options = [1, 7, 30, 90], onChanged }: DaysFilterProps) {
  const t = useTexts();
  return (
    <SegmentedFilter
      label={t('بازه', 'Period', 'الفترة')}
      onChanged={(key) => onChanged(Number(key))}
      segments={options.map((option) => ({ key: String(option), label: t(...daysLabels[option]!) }))}
      selectedKey={String(days)}
    />
  );
}
