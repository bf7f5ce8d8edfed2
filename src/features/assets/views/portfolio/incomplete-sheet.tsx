// The purchases of which something is missing, each with the step that completes it.
import { useAtomValue } from 'jotai';
import { quantityText } from '#core/model/assets/quantity.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypeProvider, portfolioProvider } from '#core/money/assets.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { completenessOf, type Gap, gapTexts, type IncompleteLot } from '../../logic/completeness.ts';
import { openPurchaseForm, openTypeForm } from '../open.tsx';

/** Only the person's own types have a price that they can give. */
export function completeLot({ lot, holding }: Pick<IncompleteLot, 'lot' | 'holding'>, gap: Gap) {
  // Read from the store once instead of through a hook, because this function runs in press
  // handlers and not while a component is drawn.
  const type: AssetType | undefined = appStore().get(assetTypeProvider(holding.typeId));
  // A missing price leads to the form of the type if the type was found and is not public. A
  // public type, a type that was not found and the gap 'purchase' end at the form of the purchase
  // itself.
  if (gap === 'price' && type && !type.isPublic) return openTypeForm(type);
  return openPurchaseForm({ purchase: lot.purchase });
}

export const showIncompleteAssets = () => showAppSheet<void>(() => <IncompleteSheet />);

/**
 * Follows the portfolio while it is open: as soon as a purchase no longer counts as incomplete,
 * its row leaves the list, and once the last one is gone the text above changes to say that all
 * are complete.
 */
function IncompleteSheet() {
  const t = useTexts();
  const portfolio = useAtomValue(portfolioProvider);
  const incomplete = portfolio ? completenessOf(portfolio).incomplete : [];
  return (
    <AppSheetFrame title={t('دارایی‌های ناقص', 'Incomplete assets', 'الأصول الناقصة')}>
      <p className="pb-14 text-caption text-text-muted">
        {incomplete.length > 0
          ? t(
              'تا این‌ها را کامل نکنی، سود و زیانشان نامشخص می‌ماند و در درصدهای سبد شمرده نمی‌شوند.',
              'Until these are filled in, their profit and loss stays unknown and they are left out of portfolio percentages.',
              'ما لم تُكمل هذه، يبقى ربحها وخسارتها غير محدد ولا تُحتسب في نسب المحفظة.',
            )
          : t('همه کامل شدند.', 'All complete now.', 'اكتملت جميعها.')}
      </p>
      <ul className="flex flex-col gap-8">
        {incomplete.map((lot) => (
          <li key={lot.lot.purchase.id}>
            <IncompleteRow incomplete={lot} />
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}

/**
 * One purchase with a chip for each thing it lacks, and a single button for the next step. The
 * name and unit come from the holding, the quantity from this purchase alone.
 */
function IncompleteRow({ incomplete }: { incomplete: IncompleteLot }) {
  const t = useTexts();
  const language = useLanguage();
  const { lot, holding, gaps } = incomplete;
  const { name, icon, category, unit } = holding.type;
  // The button can open one form at a time, so a missing purchase figure goes before a missing
  // price. With both gaps the chips name both, and the button starts with the purchase whatever
  // the order of the gaps.
  const gap = gaps.includes('purchase') ? 'purchase' : 'price';
  return (
    <div className="flex items-center gap-10 rounded-12 border border-border p-12">
      <AssetIcon iconKey={icon} kind={category} size={38} />
      <span className="whole-words">
        <span className="line-clamp-2 text-body font-bold">{name}</span>
        <span className="block pb-4 text-caption text-text-muted">
          <bdi>{quantityText(lot.quantity, { unit, decimals: holding.decimals }, language)}</bdi>
        </span>
        <span className="flex flex-wrap gap-6">
          {gaps.map((missing) => (
            <StatusChip key={missing} label={t(...gapTexts[missing].missing)} variant="warning" />
          ))}
        </span>
      </span>
      <AppButton
        label={t('تکمیل', 'Complete', 'إكمال')}
        onPress={() => void completeLot(incomplete, gap)}
        size="sm"
        variant="ghost"
      />
    </div>
  );
}
