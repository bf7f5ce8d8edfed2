// A few key figures side by side, each with its caption.
import { Amount } from '#core/money/index.ts';

export interface Figure {
  readonly caption: string;
  readonly value: string;
}

/**
 * Captions double as React keys, so those within one list must differ. The tiles share the width
 * and wrap once they no longer fit; an empty list leaves just the padded box.
 */
export const Figures = ({ figures }: { figures: readonly Figure[] }) => (
  <dl className="flex flex-wrap gap-x-16 gap-y-8 rounded-12 bg-surface-muted px-14 py-10">
    {figures.map(({ caption, value }) => (
      <div className="min-w-fit flex-1" key={caption}>
        <dt className="text-label-small text-text-secondary">{caption}</dt>
        <dd className="text-body font-bold">
          <Amount text={value} />
        </dd>
      </div>
    ))}
  </dl>
);
