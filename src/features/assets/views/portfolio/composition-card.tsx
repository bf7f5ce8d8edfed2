// What everything consists of, as a map: first the kinds of assets, then the assets of one kind.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { isHintDue, noteHintSeen } from '#core/live/onboarding-state.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import type { AssetKind } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { Treemap, type TreemapItem } from '#core/ui/charts/treemap.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { layered, mixed, withAlpha } from '#core/ui/theme/color.ts';
import { type AppColors, darkColors } from '#core/ui/theme/palette.ts';
import { type Share, sharesOf, tilesOf } from '../../logic/composition.ts';
import { openHolding } from '../open.tsx';
import { colorsOfHoldings } from '../share-colors.ts';

/**
 * Draws the portfolio as a treemap with two levels: the kinds of assets, or the holdings of one
 * kind. The state `kind` picks the level; sharesOf turns the portfolio and that kind into shares,
 * and tilesOf turns the shares into the tiles of the map. A tap on a tile runs `open`, which goes
 * a level deeper, opens the page of a holding or, for 'rest', shows a sheet with the shares. A row
 * of that sheet hands its tap back to the same `open`, and both places take colour and icon from
 * the same lookOf.
 */
interface ShareLook {
  readonly iconKey: string;
  readonly kind: AssetKind;
  /** "#rrggbb" */
  readonly color: string;
}

/** Nobody expects that the map can be touched; who has done it once knows. */
const tapHint = 'daraei.compositionTap';

/** Of the map: a finger has to hit the smallest tile, too. Its text says how much it really is. */
const leastTile = 0.03;

/**
 * Undefined is the answer for 'rest', which has no single kind or icon: the map then takes a
 * neutral colour, and the sheet draws no icon.
 */
type LookOf = (share: Share) => ShareLook | undefined;

/**
 * Draws nothing without a portfolio, or when the top level has fewer than two shares, as there is
 * no mix to show. The hooks stand above the first return because React needs the same hooks in the
 * same order on each render. A tap on a tile never calls onKind; only the "In the list" button
 * does.
 */
export function CompositionCard({ onKind }: { onKind: (kind: AssetKind) => void }) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const portfolio = useAtomValue(steadyPortfolioProvider);
  const isHintShown = useAtomValue(isHintDue(tapHint));
  const [kind, setKind] = useState<AssetKind | null>(null);
  if (!portfolio) return null;
  const wanted = sharesOf(portfolio, kind, language);
  // The last asset of the kind may have been sold meanwhile.
  const shownKind = wanted.length > 0 ? kind : null;
  // A chosen kind that came out empty falls back to the kinds; otherwise `wanted` is already right
  // and is not computed again. The state keeps the old kind, so the map goes back to it once such
  // an asset exists again.
  const shares = shownKind === kind ? wanted : sharesOf(portfolio, null, language);
  // Inside a kind a single share is enough: without the card the button back to the whole
  // portfolio would be gone, too.
  if (!shownKind && shares.length < 2) return null;

  // Inside a kind the percentages count against that kind alone: holdings worth 30 and 10 read 75%
  // and 25%, whatever else is owned.
  const whole = shownKind ? shares.reduce((sum, { value }) => sum + value, 0) : portfolio.value;
  const holdingColors = colorsOfHoldings(portfolio.holdings);
  const lookOf: LookOf = ({ of }) => {
    // Has to come first: 'rest' is a string, and `in` throws on a string.
    if (of === 'rest') return;
    if ('kind' in of) return { iconKey: '', kind: of.kind, color: assetKindLooks[of.kind].color };
    return { iconKey: of.type.icon, kind: of.type.category, color: holdingColors.get(of.key)! };
  };
  // Any tile that is tapped settles the hint, not just a kind. The function passes itself on to
  // the sheet, so a row there does the same as its tile would.
  const open = ({ of }: Share) => {
    tellTour('daraei.composition.tileTapped');
    if (isHintShown) void noteHintSeen(tapHint);
    if (of === 'rest') void showAllShares(shares, lookOf, open);
    else if ('kind' in of) setKind(of.kind);
    else openHolding(of.lots[0]!.purchase.id);
  };

  // A tile weighs at least leastTile of the whole: of 1000, a share of 5 is drawn as large as one
  // of 30, while its text is still worked out from 5.
  const tiles = tilesOf(shares, language);
  // Being first is what makes it the largest: this line and the bars of the sheet hold only while
  // sharesOf puts the highest value in front.
  const [largest] = shares;
  // A share of 60 in a whole of 80 gives 75; from 50 up the line under the map names it.
  const largestShare = largest ? (largest.value / whole) * 100 : 0;
  const { length: assets } = portfolio.holdings;
  const { length: kinds } = portfolio.kinds;
  return (
    <TitledCard
      title={shownKind ? t(...assetKindLabels[shownKind]) : t('ترکیب سبد', 'Portfolio mix', 'تركيبة المحفظة')}
      trailing={
        shownKind ? (
          <span className="flex gap-4">
            <AppButton
              label={t('در فهرست', 'In the list', 'في القائمة')}
              onPress={() => onKind(shownKind)}
              size="xs"
              variant="ghost"
            />
            <AppButton
              icon="chevron_right"
              label={t('همه‌ی سبد', 'Whole portfolio', 'كل المحفظة')}
              onPress={() => setKind(null)}
              size="xs"
              variant="light"
            />
          </span>
        ) : (
          <span className="text-caption text-text-muted">
            {t(
              `${kinds} دسته • ${assets} دارایی`,
              `${kinds} categories • ${assets} assets`,
              `${kinds} فئات • ${assets} أصل`,
            )}
          </span>
        )
      }
    >
      <div className="flex flex-col gap-10">
        <Treemap
          height={tiles.length > 4 ? 176 : tiles.length > 2 ? 152 : 124}
          items={tiles.map((share) => ({
            ...tileOf(share, lookOf(share), colors),
            valueText: formatPercent((share.value / whole) * 100, language),
            detailText: share.profitPercent === null ? null : changeText(share.profitPercent, language),
            weight: Math.max(share.value, leastTile * whole),
            onPress: () => open(share),
          }))}
          key={shownKind}
        />
        {isHintShown && (
          <p className="flex items-center gap-6 text-caption text-text-muted">
            <Icon name="touch_app" size={15} />
            {t('روی هر بخش بزن تا داخلش را ببینی.', 'Tap a part to see what is in it.', 'اضغط على أي جزء لترى ما فيه.')}
          </p>
        )}
        {largest && largestShare >= 50 && (
          <p className="flex items-center gap-6 text-caption text-text-muted">
            <Icon name="pie_chart" size={15} />
            {t('بزرگ‌ترین: ', 'Largest: ', 'الأكبر: ')}
            {largest.label} {formatPercent(largestShare, language)}
          </p>
        )}
      </div>
    </TitledCard>
  );
}

/**
 * The arrow carries the sign, so the number itself is formatted without one: -3.2 becomes ▼ with
 * 3.2, and 0 counts as up.
 */
const changeText = (percent: number, language: ReturnType<typeof useLanguage>) =>
  `${percent >= 0 ? '▲' : '▼'} ${formatPercent(Math.abs(percent), language, 1)}`;

/** In the dark theme a map of full colours would glare. */
function tileOf(
  { id, label }: Share,
  look: ShareLook | undefined,
  colors: AppColors,
): Pick<TreemapItem, 'id' | 'label' | 'color' | 'accentColor' | 'icon'> {
  // Compared by identity, so the theme has to hand out the darkColors object itself; a copy with
  // equal colours would count as light.
  const isDark = colors === darkColors;
  const color = look?.color ?? colors.neutral;
  return {
    id,
    label,
    color: isDark ? layered(withAlpha(color, 0.34), colors.surface) : color,
    accentColor: isDark ? mixed(color, '#ffffff', 0.4) : null,
    // On its own colour the face of a kind would not be seen.
    icon:
      look &&
      (look.iconKey ? (
        <AssetIcon iconKey={look.iconKey} kind={look.kind} size={26} />
      ) : (
        <Icon name={assetKindLooks[look.kind].icon} size={22} />
      )),
  };
}

const showAllShares = (shares: readonly Share[], lookOf: LookOf, open: (share: Share) => void) =>
  showAppSheet<void>((close) => (
    <AllSharesSheet
      lookOf={lookOf}
      onOpen={(share) => {
        // The sheet goes first, so that the deeper map or the page of the holding is not left
        // behind it.
        close();
        open(share);
      }}
      shares={shares}
    />
  ));

interface AllSharesSheetProps {
  shares: readonly Share[];
  lookOf: LookOf;
  onOpen: (share: Share) => void;
}

/**
 * The shares are those of the moment of the tap: they are held by the closure that opened the
 * sheet, so a new price does not move the rows while it is open.
 */
function AllSharesSheet({ shares, lookOf, onOpen }: AllSharesSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Percentages count against the sum of the rows, but a bar is measured against the first row:
  // 50, 30 and 20 read 50%, 30% and 20%, with bars of 1, 0.6 and 0.4.
  const whole = shares.reduce((sum, { value }) => sum + value, 0);
  return (
    <AppSheetFrame title={t('همه‌ی سهم‌ها', 'All shares', 'كل الحصص')}>
      <ul className="flex flex-col gap-12">
        {shares.map((share) => {
          const look = lookOf(share);
          return (
            <li key={share.id}>
              <RankedBarRow
                barColor={look?.color}
                fraction={share.value / shares[0]!.value}
                leading={look && <AssetIcon iconKey={look.iconKey} kind={look.kind} size={28} />}
                onPress={() => onOpen(share)}
                subtitle={money.ofRials(share.value)}
                title={share.label}
                valueText={formatPercent((share.value / whole) * 100, language)}
              />
            </li>
          );
        })}
      </ul>
    </AppSheetFrame>
  );
}
