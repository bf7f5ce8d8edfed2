// The names below a chart, one in each slot.
export interface AxisLabelsProps {
  labels: readonly { readonly text: string; readonly secondText?: string | null }[];
  selectedIndex: number | null;
  /** Of the chosen one. */
  color: string;
}

export const AxisLabels = ({ labels, selectedIndex, color }: AxisLabelsProps) => (
  <div aria-hidden="true" className="@container text-text-muted">
    {/* Large text grows only as far as a month's name still fits into its slot. */}
    <div
      className="flex leading-[1.3]"
      style={{ fontSize: `min(0.65625rem, max(10.5px, calc(22cqi / ${labels.length})))` }}
    >
      {labels.map(({ text, secondText }, index) => (
        <span
          className={`min-w-0 flex-1 overflow-clip text-center whitespace-nowrap ${index === selectedIndex ? 'font-bold' : 'font-medium'}`}
          // biome-ignore lint/suspicious/noArrayIndexKey: a label is its place
          key={index}
        >
          <span style={index === selectedIndex ? { color } : undefined}>{text}</span>
          {secondText && <span className="block text-[0.82em] font-medium">{secondText}</span>}
        </span>
      ))}
    </div>
  </div>
);
