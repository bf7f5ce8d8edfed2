// The settings of the card of assets on home: which assets count, and what stands below their sum.
import { useAtomValue } from 'jotai';
import type { Doc } from '#core/model/record.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { settingsOf, withSettings } from '../../logic/home-card.ts';

/**
 * Completes with the new configuration of the card, or with undefined. Nothing is stored here;
 * that is left to the caller.
 */
export const chooseAssets = (card: PlacedCard): Promise<Doc | undefined> =>
  showAppSheet<Doc>(() => <AssetsOfCard card={card} />);

/**
 * Edits a copy of the settings read from the configuration and merges it back only on saving, so
 * cancelling leaves the card as it was. A small card gets no choice of view, since it has no room
 * below its sum.
 */
function AssetsOfCard({ card: { config, size } }: { card: PlacedCard }) {
  const t = useTexts();
  const [settings, setSettings] = useFormState(() => settingsOf(config));
  // The filter is kept as type ids, so holdings without one cannot be chosen and are left out. A
  // portfolio not yet read gives an empty list, and with it the text instead of chips.
  const held = (useAtomValue(steadyPortfolioProvider)?.holdings ?? []).filter(({ typeId }) => typeId);
  const toggle = (typeId: string) => {
    // Copied because the set belongs to the current state; changing it in place would alter the
    // settings already rendered.
    const typeIds = new Set(settings.typeIds);
    // Set.delete tells whether the id was there, so one call both tests and removes. From a and b,
    // toggling b leaves a, while toggling c gives all three.
    if (!typeIds.delete(typeId)) typeIds.add(typeId);
    setSettings({ ...settings, typeIds });
  };
  return (
    <FormSheet
      save={() => withSettings(config, settings)}
      title={t('فیلترِ نوع‌های دارایی', 'Filter asset types', 'تصفية أنواع الأصول')}
    >
      {size !== 'small' && (
        <SegmentedFilter
          label={t('نما', 'View', 'العرض')}
          onChanged={(view) => setSettings({ ...settings, view })}
          segments={[
            { key: 'categories', label: t('به تفکیک دسته', 'By category', 'حسب الفئة') },
            { key: 'holdings', label: t('بزرگ‌ترین دارایی‌ها', 'Top holdings', 'أكبر الأصول') },
          ]}
          selectedKey={settings.view}
        />
      )}
      {held.length === 0 ? (
        <p className="text-body text-text-muted">
          {t('هنوز نوعِ دارایی‌ای در دسترس نیست.', 'No asset types available yet.', 'لا توجد أنواع أصول متاحة بعد.')}
        </p>
      ) : (
        <div className="flex flex-wrap gap-8">
          {held.map(({ typeId, type }) => (
            <ChoiceChip
              key={typeId}
              label={type.name}
              onPress={() => toggle(typeId)}
              selected={settings.typeIds.has(typeId)}
            />
          ))}
        </div>
      )}
    </FormSheet>
  );
}
