// Asks what becomes of what was bought of a type of asset before the type is deleted.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { AcceptLoss } from '#core/ui/fields/accept-loss.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { SteppedList } from '#core/ui/lists/show-more.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { canReplace } from '../../logic/type-form.ts';
import { deleteType, offeredTypesProvider } from '../../store/types.ts';

/**
 * Opened from both menus in type-actions. It gives no answer back, so a caller can't tell from it
 * whether the type was deleted.
 */
export const showTypeDeletion = (type: AssetType) => showAppSheet<void>(() => <TypeDeletionSheet type={type} />);

/**
 * There are two ways to the button: pick a type that takes over the assets, or accept that they
 * are deleted as well. Until one of them is done it stays disabled. The icon and the label follow
 * replacementId, so the button says which of the two will happen.
 */
function TypeDeletionSheet({ type }: { type: AssetType }) {
  const t = useTexts();
  const close = useCloseSheet();
  // Null means that no type takes over, and it is passed on to deleteType just like that.
  const [replacementId, setReplacementId] = useState<string | null>(null);
  const [isAccepted, setAccepted] = useState(false);
  // Only types that canReplace accepts for this one. If there are none, the section for moving is
  // left out and accepting the loss is the only way.
  const candidates = useAtomValue(offeredTypesProvider).filter((other) => canReplace(other, type));
  // Takes back the acceptance with every change of the choice. Say the person accepts the loss,
  // picks another type and then folds the section: replacementId is null again and, without the
  // reset, the button would at once be ready to delete everything on an old consent. Toggling the
  // section also comes through here, so a choice can't stay in force while it is out of sight.
  const choose = (id: string | null) => {
    setReplacementId(id);
    setAccepted(false);
  };
  return (
    <AppSheetFrame
      footer={
        <AppButton
          disabled={!replacementId && !isAccepted}
          fullWidth
          icon={replacementId ? 'swap_horiz' : 'delete_outline'}
          label={
            replacementId
              ? t('انتقال و حذف نوع', 'Move and delete type', 'نقل وحذف النوع')
              : t('حذف نوع دارایی', 'Delete asset type', 'حذف نوع الأصل')
          }
          onPress={() => {
            // The sheet closes first and the deletion isn't awaited, so nobody looks at a waiting
            // sheet. Both values come from the render in which the button was pressed, so closing
            // doesn't change what is deleted or where the assets go.
            close();
            deleteType(type, replacementId);
          }}
          variant="danger"
        />
      }
      title={t('حذف نوع دارایی', 'Delete asset type', 'حذف نوع الأصل')}
    >
      <div className="flex flex-col gap-14">
        <AppCard padding="flex items-center gap-12 p-12" raised={false}>
          <AssetIcon iconKey={type.icon} kind={type.category} size={40} />
          <span className="whole-words font-semibold">{type.name}</span>
        </AppCard>
        {candidates.length > 0 && (
          <CollapsibleSection
            icon="swap_horiz"
            onToggled={() => choose(null)}
            subtitle={t('اختیاری', 'Optional', 'اختياري')}
            title={t('انتقال دارایی‌ها به نوع دیگر', 'Move assets to another type', 'نقل الأصول إلى نوع آخر')}
          >
            <SteppedList
              collapsedCount={12}
              itemBuilder={(index) => {
                // The index stays below itemCount, which is the length of the same list, so there
                // is an entry for it.
                const { id, name, icon, category } = candidates[index]!;
                return (
                  <div className="pb-8" key={id}>
                    <PickerRow
                      leading={<AssetIcon iconKey={icon} kind={category} size={36} />}
                      onPress={() => choose(id)}
                      selected={id === replacementId}
                      title={name}
                    />
                  </div>
                );
              }}
              itemCount={candidates.length}
            />
          </CollapsibleSection>
        )}
        {!replacementId && (
          <AcceptLoss
            acceptance={t(
              'می‌دانم و دارایی‌ها و فروش‌های این نوع حذف شوند',
              'I understand, delete this type’s assets and sales too',
              'أعلم ذلك، احذف أصول ومبيعات هذا النوع أيضًا',
            )}
            isAccepted={isAccepted}
            onChanged={setAccepted}
            warning={t(
              'بدون انتخاب نوعِ جایگزین، دارایی‌ها و فروش‌های این نوع هم حذف می‌شوند.',
              'Without picking a replacement type, this type’s assets and sales are deleted too.',
              'بدون اختيار نوع بديل، ستُحذف أصول ومبيعات هذا النوع أيضًا.',
            )}
          />
        )}
      </div>
    </AppSheetFrame>
  );
}
