// Which prices a widget shows: those of the market's favourites, a list of its own, or a single one.
import { useAtom, useAtomValue } from 'jotai';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { chooseAsset, favouritesProvider, publicTypesProvider } from '#features/market/index.ts';
import { priceChoiceProvider, priceCodesProvider } from '../../store/settings.ts';

/**
 * Edits what the price widgets show. The list widget has a stored choice: a switch between
 * following the favourites and an own list of codes, and every edit writes both parts of that
 * choice together. The hero's single asset is not stored here; its tile only reports the code to
 * the parent. Codes are what is kept and passed on, and they are matched to the market's types for
 * drawing.
 */
const assetsTitle = ['دارایی‌ها', 'Assets', 'الأصول'] as const;

/**
 * The codes come from a provider of their own and not from the stored choice, so they are the ones
 * in force in either mode. Turning the switch off writes them as the own list, which then starts
 * with what was followed. An edit in the own list calls the same writer with the list alone, and
 * its default keeps following off.
 */
export function PriceList() {
  const t = useTexts();
  const [{ followBoard }, choose] = useAtom(priceChoiceProvider);
  const types = useAtomValue(publicTypesProvider);
  const codes = useAtomValue(priceCodesProvider);
  // Walks the codes and not the types, so the order of the list is kept. A code without a type
  // gives an empty list and drops out: A, X, B with X unknown shows A and B.
  const shown = codes.flatMap((code) => types.find((type) => type.code === code) ?? []);
  // Whoever leaves the favourites goes on with what stands there.
  const keep = (list: readonly string[], follow = false) => choose({ followBoard: follow, codes: list });
  return (
    <section className="flex flex-col gap-10">
      <SectionHeading title={t(...assetsTitle)} />
      <AppCard>
        <SwitchRow
          onChanged={(isOn) => keep(codes, isOn)}
          subtitle={t(
            'هرچه در «علاقه‌مندی‌ها»ی نمای بازار باشد، روی ویجت هم می‌آید.',
            'Whatever is in Market view’s Favourites shows on the widget too.',
            'كل ما في «المفضلة» بأسعار السوق يظهر في الأداة أيضًا.',
          )}
          title={t('همان علاقه‌مندی‌های نمای بازار', 'Same as your Market view favourites', 'نفس مفضلة أسعار السوق')}
          value={followBoard}
        />
      </AppCard>
      {followBoard ? <Followed types={shown} /> : <OwnList onChanged={keep} types={shown} />}
    </section>
  );
}

/**
 * A view without controls, because the favourites are not edited here.
 */
function Followed({ types }: { types: readonly AssetType[] }) {
  const t = useTexts();
  const hasFavourites = useAtomValue(favouritesProvider).length > 0;
  if (!hasFavourites) {
    return (
      <p className="text-body text-text-muted">
        {t(
          'هنوز چیزی پین نکرده‌اید؛ ویجت دلار، طلا و سکه را نشان می‌دهد.',
          'Nothing pinned yet; the widget shows dollar, gold and coin.',
          'لم تثبّت شيئًا بعد؛ تعرض الأداة الدولار والذهب والمسكوكات.',
        )}
      </p>
    );
  }
  return (
    <ul className="flex flex-wrap gap-6">
      {types.map(({ id, icon, category, name }) => (
        <li
          className="flex items-center gap-6 rounded-full border border-divider bg-surface-muted py-4 ps-6 pe-12 text-caption"
          key={id}
        >
          <AssetIcon iconKey={icon} kind={category} size={20} />
          {name}
        </li>
      ))}
    </ul>
  );
}

interface OwnListProps {
  types: readonly AssetType[];
  /**
   * Receives the whole new list in its order, not just what was added or removed.
   */
  onChanged: (codes: readonly string[]) => void;
}

/**
 * Holds no copy of the list: reordering, removing and adding each build a full list of codes and
 * hand it up, and the new types come back as props. The remove button is there only while more
 * than one asset is left, so removing cannot empty the list.
 */
function OwnList({ types, onChanged }: OwnListProps) {
  const t = useTexts();
  const market = useAtomValue(publicTypesProvider);
  // Taken from the types on view, so what an edit writes back is exactly the list that was seen.
  const codes = types.map(({ code }) => code);
  const add = async () => {
    // The codes already in the list go along as a set.
    const code = await chooseAsset(market, new Set(codes));
    // A new asset joins at the end: A, B and a pick of C give A, B, C. Without a pick nothing is
    // written.
    if (code) onChanged([...codes, code]);
  };
  return (
    <>
      <ReorderableList
        items={types}
        nameOf={({ name }) => name}
        onReordered={(order) => onChanged(order.map(({ code }) => code))}
      >
        {({ code, icon, category, name }, handle) => (
          <AppCard padding="flex items-center gap-10 pe-8" raised={false}>
            {handle}
            <AssetIcon iconKey={icon} kind={category} size={28} />
            <span className="line-clamp-2 whole-words text-body font-bold">{name}</span>
            {codes.length > 1 && (
              <IconActionButton
                icon="close"
                label={t(`حذف ${name}`, `Remove ${name}`, `حذف ${name}`)}
                onPress={() => onChanged(codes.filter((other) => other !== code))}
              />
            )}
          </AppCard>
        )}
      </ReorderableList>
      <AppButton
        icon="add"
        label={t('افزودن دارایی', 'Add asset', 'إضافة أصل')}
        onPress={() => void add()}
        variant="tertiary"
      />
    </>
  );
}

interface AssetTileProps {
  asset: AssetType | undefined;
  onChosen: (code: string) => void;
}

/**
 * Shows the single asset and opens the chooser from the whole tile. The asset may be missing, for
 * instance while no code matches a type; then a dash stands for its name, the icon is left out and
 * choosing still works.
 */
export function AssetTile({ asset, onChosen }: AssetTileProps) {
  const t = useTexts();
  const market = useAtomValue(publicTypesProvider);
  const choose = async () => {
    // The set holds the present asset alone, or nothing when there is none.
    const code = await chooseAsset(market, new Set(asset ? [asset.code] : []));
    // Closing the chooser without a pick keeps the present asset.
    if (code) onChosen(code);
  };
  return (
    <section>
      <SectionHeading title={t(...assetsTitle)} />
      <AppCard onPress={() => void choose()} padding="capped-growth flex items-center gap-10 p-14">
        {asset && <AssetIcon iconKey={asset.icon} kind={asset.category} size={32} />}
        <span className="whole-words">
          <span className="block text-caption text-text-muted">{t('دارایی ویجت', 'Widget asset', 'أصل الأداة')}</span>
          <span className="line-clamp-2 text-body font-bold">{asset?.name ?? '—'}</span>
        </span>
        <Icon className="text-icon-muted" name="chevron_right" size={20} />
      </AppCard>
    </section>
  );
}
