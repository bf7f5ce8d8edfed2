// Offers to count a goal in what keeps up with its price, at today's rate.
import { useAtomValue, useStore } from 'jotai';
import type { Unit } from '#core/model/goals/units.ts';
import type { TextTriple } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { assetTypesProvider } from '#core/money/assets.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { GoalForm } from '../../logic/goal-form.ts';
import { amountInUnit, type PegReason, pegFor } from '../../logic/peg.ts';
import { pricesIn } from '../../store/goals.ts';
import { usePlainQuantities } from '../../store/quantities.ts';

/**
 * Works out from a goal's text and deadline whether it is better counted in an asset, and offers
 * the switch. The pick gives a reason and perhaps an asset code: without a code only the reason is
 * shown, with one the amount is converted at current prices and two buttons report the choice. The
 * component changes nothing itself; the form acts on its callbacks. It draws nothing as long as a
 * title, a known asset or a usable amount is lacking.
 */
interface PegOfferProps {
  form: GoalForm;
  /**
   * The amount comes converted into the new unit, so both must be taken over together.
   */
  onPegged: (unit: Unit, amountText: string) => void;
  /** It stays in money; the asset is what inflation is measured by. */
  onKept: (anchorId: string) => void;
}

/**
 * Being a record over PegReason, this makes the type checker ask for a text as soon as a new
 * reason is added.
 */
const reasons: Readonly<Record<PegReason, TextTriple>> = {
  debt: [
    'بدهی ریالی با تورم آب می‌رود؛ ریالی ماندن به نفع توست',
    'Rial debt shrinks with inflation, so staying nominal works in your favour',
    'الدين بالريال يتقلّص مع التضخم؛ البقاء بالريال في مصلحتك',
  ],
  crypto: ['هدف رمزارزی است', 'This is a crypto goal', 'هدف بالعملات الرقمية'],
  gold: ['خودِ هدف طلاست', 'The goal itself is gold', 'الهدف نفسه ذهب'],
  imported: [
    'کالای وارداتی با ارز حرکت می‌کند',
    'Imported goods track foreign currency',
    'السلع المستوردة تتبع العملة الأجنبية',
  ],
  longHorizon: [
    'هدف بلندمدت است؛ طلا ذخیره‌ی ارزش بهتری است',
    'Long horizon; gold is the better store of value',
    'أفق طويل؛ الذهب مخزن قيمة أفضل',
  ],
  shortHorizon: [
    'هدف کوتاه‌مدت است؛ دلار نزدیک‌ترین سنجه است',
    'Short horizon; the dollar is the closest yardstick',
    'أفق قصير؛ الدولار أقرب مقياس',
  ],
};

export function PegOffer({ form, onPegged, onKept }: PegOfferProps) {
  const t = useTexts();
  // Prices are read through the store at the time of drawing. Unlike useAtomValue this subscribes
  // to nothing, so a new price does not by itself redraw the offer.
  const store = useStore();
  const quantities = usePlainQuantities();
  const types = useAtomValue(assetTypesProvider);
  const { title, notes, deadline, amountText, unit } = form;
  if (!title.trim()) return null;
  // Title and notes are searched as one text, so a hint in the notes can decide the pick too. The
  // deadline is judged against the present moment.
  const { reason, code } = pegFor(`${title} ${notes}`, deadline, new Date(now()));
  // No code means the advice is to stay in money. There is nothing to convert or choose, so the
  // reason stands alone without buttons.
  if (!code) {
    return (
      <p className="flex items-center gap-8 text-caption text-text-muted">
        <Icon name="info_outline" size={16} />
        {t(...reasons[reason])}
      </p>
    );
  }
  const type = types.find((known) => known.code === code);
  // The code may have no match among the asset types at hand. The negated comparison also turns
  // away an amount that is not a number, which a test for 0 or less would let through.
  if (!type || !(readAmount(amountText) > 0)) return null;
  const pegged = { vahedType: 'daraei', vahedId: type.id };
  // The price of this moment, also when the last board is older.
  const amount = amountInUnit(amountText, unit, pegged, pricesIn(store.get), quantities.decimalsOf(pegged));
  // Checked again after the conversion, since a small sum can come out as 0 at the decimals the
  // asset allows, and a goal of 0 makes no sense.
  if (!amount || !(readAmount(amount) > 0)) return null;
  const { name } = type;
  // Written from the converted text, so the sentence names the same amount that the peg button
  // hands to the form.
  const worth = quantities.write(readAmount(amount), pegged);
  // Pegging hands over the new unit with its amount. Keeping the rial hands over only the id of
  // the same asset, as the measure to compare with.
  return (
    <AppCard raised={false}>
      <div className="flex flex-col gap-8">
        <p className="flex items-center gap-8 font-bold">
          <Icon className="text-primary" name="shield" size={18} />
          {t('هدفت را ضدتورم کنم؟', 'Make this goal inflation-proof?', 'أُحصِّن الهدف ضد التضخم؟')}
        </p>
        <p className="text-body">
          {t(
            `مبلغِ امروز می‌شود ${worth}. اگر هدف را به ${name} قفل کنم، خودش هم‌پای گرانی بالا می‌رود.`,
            `Today that is ${worth}. Peg the goal to ${name} and it rises along with prices.`,
            `المبلغ اليوم يساوي ${worth}. اربط الهدف بـ${name} فيرتفع مع الأسعار.`,
          )}
        </p>
        <p className="text-caption text-text-muted">{t(...reasons[reason])}</p>
        <div className="grid grid-cols-2 gap-8">
          <AppButton
            fullWidth
            label={t(`قفل به ${name}`, `Peg to ${name}`, `اربط بـ${name}`)}
            onPress={() => onPegged(pegged, amount)}
            size="sm"
          />
          <AppButton
            fullWidth
            label={t('ریالی بمان', 'Keep it in rial', 'اتركه بالريال')}
            onPress={() => onKept(type.id)}
            size="sm"
            variant="light"
          />
        </div>
      </div>
    </AppCard>
  );
}
