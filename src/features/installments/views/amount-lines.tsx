// A few amounts that belong together, one a line.
import { Amount } from '#core/money/index.ts';

export interface AmountLine {
  readonly label: string;
  /** As the money writer gave it. */
  readonly amount: string;
  /** As classes. */
  readonly look?: string;
}

export const AmountLines = ({ lines }: { lines: readonly AmountLine[] }) => (
  <dl className="flex flex-col gap-8">
    {lines.map(({ label, amount, look = '' }) => (
      <div className="flex flex-wrap justify-between gap-x-12 text-body" key={label}>
        <dt className="text-text-secondary">{label}</dt>
        <dd className={`font-bold ${look}`}>
          <Amount text={amount} />
        </dd>
      </div>
    ))}
  </dl>
);
