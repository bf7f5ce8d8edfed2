// The two calculators of the page.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { newLoanQuestionText, rateQuestionText } from '../../logic/texts.ts';
import { judgesNewLoansProvider } from '../../store/figures.ts';
import { askRealCost, openLoanSimulator } from '../tools/open-tools.tsx';

/**
 * Puts the entries to the calculators side by side as tiles. The one for the real cost is always
 * there; the loan simulator joins it only while judgesNewLoansProvider gives a truthy value. Both
 * go through Tool, which starts the opening without waiting for it.
 */
export function Tools() {
  const t = useTexts();
  const judgesNewLoans = useAtomValue(judgesNewLoansProvider);
  return (
    <div className="flex gap-10">
      <Tool
        icon="calculate"
        onPress={askRealCost}
        subtitle={t(
          'قبل از خرید قسطی، سود واقعی‌اش را ببین',
          'See the real rate before you buy on installments',
          'اعرف الفائدة الحقيقية قبل الشراء بالتقسيط',
        )}
        title={rateQuestionText(t)}
      />
      {judgesNewLoans && (
        <Tool
          icon="add_card"
          onPress={openLoanSimulator}
          subtitle={t('قسطش چند درصد درآمدت می‌شود', 'How much of your income it would take', 'كم ستأخذ من دخلك')}
          title={newLoanQuestionText(t)}
        />
      )}
    </div>
  );
}

interface ToolProps {
  icon: IconName;
  title: string;
  subtitle: string;
  /**
   * The promise is not awaited by the tile, which therefore shows no waiting state while the
   * calculator opens.
   */
  onPress: () => Promise<void>;
}

/**
 * The outer element takes an equal share of the row and may shrink below the width of its text, so
 * a long subtitle wraps and does not push its neighbour. The grow rule stretches the card inside
 * to fill that share; a single tile fills the row.
 */
const Tool = ({ icon, title, subtitle, onPress }: ToolProps) => (
  <div className="flex min-w-0 flex-1 [&>*]:grow">
    <AppCard onPress={() => void onPress()} padding="p-14">
      <IconTile icon={icon} size={36} />
      <h3 className="pt-10 text-body font-bold">{title}</h3>
      <p className="text-caption text-text-secondary">{subtitle}</p>
    </AppCard>
  </div>
);
