// The types of assets that the person prices by hand, each with its price and how old that is.
import { useAtomValue, useSetAtom } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { unitLabel } from '#core/model/assets/quantity.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { AssetPrice, priceBoardProvider, priceHistoryOf } from '#core/money/assets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { ownTypesProvider } from '../../store/types.ts';
import { openTypeForm } from '../open.tsx';
import { newTypeText } from '../texts.ts';
import { showTypeActions } from './type-actions.ts';

/**
 * Shared by the page's button and the empty state. It needs nothing from the component, so it
 * stands outside and stays the same function at every render.
 */
const add = () => void openTypeForm();

/**
 * The order of the branches matters. Types that are there are listed whatever the state of the
 * board, so a failed refresh doesn't take them away. “None yet” is said only once the board has a
 * value, because an empty list before that may just mean that nothing has arrived. After that
 * comes the error, and the skeleton is left for when there is neither.
 */
export function OwnTypesScreen() {
  const t = useTexts();
  // The same atom is read here and written below: reading gives value and error, and writing 'now'
  // asks for prices again, both when the list is pulled and when the person retries after an
  // error.
  const board = useAtomValue(priceBoardProvider);
  const refresh = useSetAtom(priceBoardProvider);
  const types = useAtomValue(ownTypesProvider);
  // Decides about both ways to add a type. Without the right, the page has no button and the empty
  // state has its text but no action.
  const mayCreate = useAtomValue(permissionSetProvider).allows('daraei_create');
  // The hook is called in either case and gets undefined when there is nothing to offer; putting
  // the call itself behind the condition would break the order of hooks.
  usePageAction(mayCreate ? { primary: { icon: 'add', label: newTypeText(t), onPress: add } } : undefined);
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/daraei" title={t('انواع دارایی من', 'My Asset Types', 'أنواع أصولي')}>
      <PullToRefresh onRefresh={() => refresh('now')}>
        {types.length > 0 ? (
          <ul className="flex flex-col gap-12">
            {types.map((type) => (
              <li key={type.id}>
                <TypeCard type={type} />
              </li>
            ))}
          </ul>
        ) : board.value ? (
          <EmptyStateView
            {...(mayCreate && { actionLabel: newTypeText(t), onAction: add })}
            icon="category"
            message={t(
              'نوعِ داراییِ شخصی برای چیزهایی است که قیمتشان را خودتان وارد می‌کنید؛ مثلاً طلای دست‌ساز یا سهامِ شرکتِ خودتان.',
              'A personal asset type is for things you price yourself, like handmade gold or your own company’s shares.',
              'نوعُ الأصلِ الشخصي لأشياءَ تُسعِّرها بنفسك، مثل الذهب المصنوع يدويًا أو أسهم شركتك.',
            )}
            title={t(
              'هنوز نوع دارایی شخصی نساخته‌اید',
              'You haven’t created a personal asset type yet',
              'لم تُنشئ بعد نوع أصل شخصي',
            )}
          />
        ) : board.error ? (
          <NoAnswer error={board.error} onRetry={() => void refresh('now')} />
        ) : (
          <LoadingSkeleton padding="none" />
        )}
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * A component for each type and not a part of the list above, because it reads the price history
 * of its own type with a hook, and hooks can't be called in a loop of changing length.
 */
function TypeCard({ type }: { type: AssetType }) {
  // currentPrice only decides whether there is a price to show. The amount itself is painted by
  // AssetPrice, which gets nothing but the id. A price of 0 still counts as one, as the check is
  // for null.
  const { id, name, icon, category, unit, currentPrice, lastFetchedAt } = type;
  const t = useTexts();
  const ago = useAgo();
  const language = useLanguage();
  // Sparkline is given its colour as a value, unlike the texts around it, which get theirs from
  // classes.
  const colors = useColors();
  const nameId = useId();
  // Asks for 14 days. Until the history is there the list is empty, so the card appears at once
  // and the sparkline joins it later. It takes two prices to draw a line: with none or one, that
  // part of the card is left out altogether.
  const prices = (useAtomValue(priceHistoryOf(id, 'days', 14)).value ?? []).map(({ price }) => price);
  return (
    <AppCard onPress={() => void showTypeActions(type)} raised={false}>
      <div className="capped-growth flex items-center gap-12 border-b border-divider pb-12">
        <AssetIcon iconKey={icon} kind={category} size={42} />
        <span className="whole-words">
          <span className="line-clamp-2 text-body-large font-bold" id={nameId}>
            {name}
          </span>
          <span className="line-clamp-2 text-caption text-text-muted">{unitLabel(unit, language)}</span>
        </span>
        <Icon className="text-icon-muted" name="more_vert" size={20} />
      </div>
      <div className="flex flex-wrap items-center justify-between gap-8 pt-12">
        <span className="flex items-center gap-6 text-caption text-text-muted">
          <Icon name="schedule" size={15} />
          {lastFetchedAt ? ago(lastFetchedAt) : t('هنوز به‌روزرسانی نشده', 'Not updated yet', 'لم يُحدَّث بعد')}
        </span>
        {currentPrice === null ? (
          <span className="text-caption text-text-muted">{t('قیمت ثبت نشده', 'No price set', 'لم يُسجَّل سعر')}</span>
        ) : (
          <AssetPrice className="text-body-large font-black" typeId={id} />
        )}
      </div>
      {prices.length > 1 && (
        <div className="pt-10">
          <Sparkline height={24} lineColor={colors.primary} values={prices} />
        </div>
      )}
    </AppCard>
  );
}
