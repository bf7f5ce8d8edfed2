// Three buttons on home that open the form for a new expense, income or transfer.
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import type { HomeCardProps } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton, type AppButtonProps } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { openTransactionForm } from './form/open-transaction-form.tsx';

/**
 * Builds the buttons from a fixed table, one per kind of transaction. The type of a row is what
 * the form is opened with, the label is translated at render time, and the remaining fields go to
 * AppButton as its look.
 */
interface Kind extends Pick<AppButtonProps, 'variant' | 'color' | 'icon'> {
  readonly type: string;
  readonly label: TextTriple;
}

/**
 * The order here is the order on the card. Only the transfer sets a color besides its variant.
 */
const kinds: readonly Kind[] = [
  { type: 'hazine', label: words.expense, icon: 'south_west', variant: 'danger' },
  { type: 'daramad', label: words.income, icon: 'north_east', variant: 'success' },
  {
    type: 'enteghal',
    label: words.transfer,
    icon: 'swap_horiz',
    variant: 'secondary',
    color: readableColorOf('info'),
  },
];

export function QuickAddHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  // A small card shows icons only, in equal shares of the row; otherwise each button starts from
  // 6.25rem and wraps when the room runs out.
  const isSmall = card.size === 'small';
  return (
    <AppCard padding="flex flex-wrap gap-8 p-12">
      {kinds.map(({ type, label, ...look }) => (
        <span className={isSmall ? 'flex-1' : 'min-w-0 flex-1 basis-[6.25rem]'} key={type}>
          <AppButton
            {...look}
            fullWidth
            iconOnly={isSmall}
            label={t(...label)}
            onPress={() => {
              // The tour is told of the press before the form begins to open.
              tellTour('transaction.cta.create');
              void openTransactionForm({ type });
            }}
            size="sm"
          />
        </span>
      ))}
    </AppCard>
  );
}
