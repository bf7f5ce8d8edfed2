// What is owned as a ring: the kinds of assets, and after a tap the assets of one kind.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { Holding, KindTotals } from '#core/model/assets/holdings.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import type { AssetKind } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { openHolding } from '../open.tsx';
import { colorsOfHoldings } from '../share-colors.ts';

/**
 * Both lists must describe the same assets: the kinds feed the ring at first, the holdings after a
 * tap on a kind. Allocation turns either list into parts of one shape, cuts them to the largest
 * number it shows, and draws ring and legend from that same cut, so an index in one fits the
 * other. Two pieces of state steer it, the open kind and the selected slice.
 */
export interface AllocationProps {
  holdings: readonly Holding[];
  kinds: readonly KindTotals[];
}

/**
 * The common shape of a kind and of a single holding. Ring and legend need not know which they
 * draw; the difference lies in onPress, which opens a kind in place or leaves for the page of a
 * holding.
 */
interface Part {
  readonly key: string;
  readonly label: string;
  readonly value: number;
  readonly color: string;
  readonly onPress: () => void;
}

/**
 * Limits slices and legend rows alike. Parts beyond it are not drawn but still count in the whole.
 */
const mostParts = 6;

export function Allocation({ holdings, kinds }: AllocationProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const [kind, setKind] = useState<AssetKind | null>(null);
  const [selected, setSelected] = useState<number | null>(null);
  // The selection is an index into the parts shown, so it has to be cleared when those change;
  // otherwise slice 2 of the kinds would come back as the third holding of the kind just opened.
  const show = (next: AssetKind | null) => {
    tick();
    setKind(next);
    setSelected(null);
  };
  // Asked for all holdings given, not just those of the open kind. The lookup below relies on an
  // entry for each key.
  const colors = colorsOfHoldings(holdings);
  // Empty while no kind is open, and also when the last holding of the open kind disappears. The
  // code below tests this list and not the kind, so in both cases it falls back to all kinds and
  // hides the way back.
  const ofKind = holdings.filter(({ type }) => type.category === kind);
  const parts: readonly Part[] =
    ofKind.length > 0
      ? ofKind.map(({ key, type, value, lots }) => ({
          key,
          label: type.name,
          value,
          color: colors.get(key)!,
          // The route of a holding is built from a purchase, and one of its lots is enough to find
          // it. A holding without lots would fail here.
          onPress: () => openHolding(lots[0]!.purchase.id),
        }))
      : kinds
          .filter(({ value }) => value > 0)
          .map((totals) => ({
            key: totals.kind,
            label: t(...assetKindLabels[totals.kind]),
            value: totals.value,
            color: assetKindLooks[totals.kind].color,
            // Pressing a legend row opens the kind, whereas choosing a slice of the ring only
            // selects it and shows its share in the middle.
            onPress: () => show(totals.kind),
          }));
  // Summed before the cut. With seven parts of 10 the whole is 70, and a selected part reads as
  // about 14 percent even though six are drawn.
  const whole = parts.reduce((sum, { value }) => sum + value, 0);
  const shown = parts.slice(0, mostParts);
  // Compared with null because 0 is a valid index. Should the parts shrink below the selected
  // index, this is undefined and the ring gets no selection.
  const chosen = selected === null ? undefined : shown[selected];
  return (
    <div className="flex flex-col gap-8">
      {ofKind.length > 0 && (
        <Button
          className="flex min-h-32 items-center gap-4 self-start text-caption font-bold text-primary"
          onPress={() => show(null)}
        >
          <Icon name="arrow_back" size={16} />
          {t('همه‌ی دسته‌ها', 'All categories', 'كل الفئات')}
          <span className="ps-4 text-text">{t(...assetKindLabels[kind!])}</span>
        </Button>
      )}
      <div className="flex flex-wrap items-center gap-12">
        <DonutChart
          center={
            <span className="w-64 text-label-small">
              {chosen ? (
                <>
                  <span className="line-clamp-2 text-text-muted">{chosen.label}</span>
                  <span className="font-bold">{formatPercent((chosen.value / whole) * 100, language)}</span>
                </>
              ) : (
                // The sum of everything stands above the ring already.
                ofKind.length > 0 &&
                kinds.length > 1 && <span className="font-bold">{money.ofRials(whole, { compact: true })}</span>
              )}
            </span>
          }
          diameter={96}
          key={kind}
          onSelect={setSelected}
          selectedIndex={chosen ? selected : null}
          slices={shown.map(({ value, color, label }) => ({ weight: value, color, label }))}
          thickness={14}
        />
        <ul className="flex whole-words basis-[8rem] flex-col">
          {shown.map(({ key, label, value, color, onPress }) => (
            <li key={key}>
              <Button
                className="flex min-h-28 w-full flex-wrap items-center gap-x-6 text-start text-caption"
                onPress={onPress}
              >
                <span className="size-9 shrink-0 rounded-full" style={{ background: color }} />
                <span className="line-clamp-2 whole-words basis-[3rem] font-bold">{label}</span>
                <Amount className="text-text-secondary" text={money.ofRials(value, { compact: true })} />
              </Button>
            </li>
          ))}
        </ul>
      </div>
    </div>
  );
}
