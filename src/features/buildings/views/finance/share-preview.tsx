// What each unit will bear, shown while the amount is entered; by hand it is typed here.
import type { Shares } from '#core/model/dong/shares.ts';
import { sumOfShares } from '#core/model/dong/shares.ts';
import type { BuildingUnit } from '#core/model/records/building.ts';
import { Amount } from '#core/money/index.ts';
import { RialField } from '#core/money/rial-field.tsx';
import { usePlainRials } from '#core/money/rials.ts';
import { useTexts } from '#core/state/language.ts';
import { unitText } from '../../logic/texts.ts';

interface SharePreviewProps {
  units: readonly BuildingUnit[];
  /**
   * Looked up by the unit's id. A unit without an entry is shown with 0.
   */
  shares: Shares;
  total: number;
  /** The shares as they were typed, by the unit. */
  texts: Readonly<Record<string, string>>;
  /** Left out, the shares follow from the units. */
  onTyped: ((unitId: string, text: string) => void) | undefined;
}

/**
 * Whether onTyped is given decides the mode for all units at once: with it every unit gets a
 * field, without it a line of plain text. The fields show texts while the sum comes from shares,
 * so the caller has to update both when something is typed.
 */
export function SharePreview({ units, shares, total, texts, onTyped }: SharePreviewProps) {
  const t = useTexts();
  const rials = usePlainRials();
  // Shown only when the shares are typed. It turns green on an exact match with the total: for
  // 900, shares of 300, 300 and 200 add up to 800 and stay red. The colour is merely a sign;
  // nothing here stops the form from being saved.
  const sum = sumOfShares(shares);
  return (
    <div className="flex flex-col gap-10 rounded-16 border border-border p-14">
      {units.map(({ id, unitNumber }) =>
        onTyped ? (
          <RialField
            key={id}
            label={unitText(t, unitNumber)}
            onChanged={(text) => onTyped(id, text)}
            value={texts[id] ?? ''}
          />
        ) : (
          <p className="flex flex-wrap justify-between gap-x-12 text-body" key={id}>
            {unitText(t, unitNumber)}
            <Amount className="font-bold" text={rials(shares.get(id) ?? 0)} />
          </p>
        ),
      )}
      {onTyped && (
        <p className="flex flex-wrap justify-between gap-x-12 text-body font-bold">
          {t('جمع سهم‌ها', 'Total of shares', 'مجموع الحصص')}
          <Amount className={sum === total ? 'text-success' : 'text-danger'} text={rials(sum)} />
        </p>
      )}
    </div>
  );
}
