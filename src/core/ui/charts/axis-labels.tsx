// The names below a chart, one in each slot.
import { useAccentTone } from '../theme/accent-tone.tsx';
import { inkOf } from '../theme/palette.ts';

export interface AxisLabelsProps {
  labels: readonly { readonly text: string; readonly secondText?: string | null }[];
  selectedIndex: number | null;
  /** Of the chosen one. */
  color: string;
  /** Where only some slots have a name: it may run into the empty ones beside it. */
  spreading?: boolean;
}

/** About eight of many names, the last one and that of the chosen slot; the others stay empty. */
export function sparseLabels(
  texts: readonly string[],
  selectedIndex: number | null,
  step = Math.ceil(Math.max(texts.length, 8) / 8),
) {
  const last = texts.length - 1;
  // One just before the last would run into it.
  const isShown = (index: number) =>
    (index % step === 0 && last - index >= step / 2) || index === last || index === selectedIndex;
  return texts.map((text, index) => ({ text: isShown(index) ? text : '' }));
}

export function AxisLabels({ labels, selectedIndex, color, spreading = false }: AxisLabelsProps) {
  const tone = useAccentTone();
  const chosenColor = tone ? color : inkOf(color);
  return (
    <div aria-hidden="true" className="@container text-text-muted">
      {/* Large text grows only as far as a month's name still fits into its slot. */}
      <div
        className="flex leading-[1.3]"
        style={{ fontSize: `min(0.65625rem, max(10.5px, calc(22cqi / ${labels.length})))` }}
      >
        {labels.map(({ text, secondText }, index) => (
          <span
            className={`min-w-0 flex-1 text-center whitespace-nowrap ${spreading ? 'flex justify-center' : 'overflow-clip'} ${index === selectedIndex ? 'font-bold' : 'font-medium'}`}
            // biome-ignore lint/suspicious/noArrayIndexKey: a label is its place
            key={index}
          >
            <span style={index === selectedIndex ? { color: chosenColor } : undefined}>{text}</span>
            {secondText && <span className="block text-[0.82em] font-medium">{secondText}</span>}
          </span>
        ))}
      </div>
    </div>
  );
}
