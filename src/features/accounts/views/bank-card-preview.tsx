// The live picture of a bank card above the account form: it fills while the person types and tilts under the finger.
import type { PointerEvent } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { heroGradient, useColors } from '#core/ui/theme/accent-tone.tsx';
import { type BankType, bankLabel } from '../logic/banks.ts';
import { cardNumberDigits, isCompleteCardNumber, isValidCardNumber } from '../logic/card-number.ts';
import { BankLogo } from './bank-logo.tsx';
import './bank-card-preview.css';

export interface BankCardPreviewProps {
  /**
   * May contain spaces; the digits are taken out of it before anything is tested or drawn.
   */
  cardText: string;
  accountName: string;
  /**
   * Without it the name and mark of the bank are left out.
   */
  bank: BankType | undefined;
  color: string;
}

/**
 * The furthest that either tilt value goes from 0, in both directions.
 */
const mostTilt = 0.14;

/**
 * Writes to the element directly instead of keeping state, so a moving pointer causes no render.
 * It also runs on plain moves, so a mouse tilts the card without a button held.
 */
function tilt({ currentTarget: card, clientX, clientY }: PointerEvent<HTMLElement>) {
  const { left, top, width, height } = card.getBoundingClientRect();
  // Turns a place along one side into a value around the middle. At 240 of 320 it is 0.75 - 0.5 =
  // 0.25, doubled 0.5, times 0.14 = 0.07. The limits matter when a held pointer reports places
  // outside the card.
  const away = (place: number, length: number) => Math.max(-1, Math.min(1, (place / length - 0.5) * 2)) * mostTilt;
  // An empty value is enough: the presence of the `data-held` attribute is the mark, and `letGo`
  // removes it.
  card.dataset.held = '';
  card.style.setProperty('--tilt-x', `${away(clientX - left, width)}`);
  card.style.setProperty('--tilt-y', `${away(clientY - top, height)}`);
}

/**
 * Bound to up, leave and cancel alike, so that the card does not stay tilted when a gesture ends
 * without a release.
 */
function letGo({ currentTarget: card }: PointerEvent<HTMLElement>) {
  delete card.dataset.held;
  card.style.setProperty('--tilt-x', '0');
  card.style.setProperty('--tilt-y', '0');
}

export function BankCardPreview({ cardText, accountName, bank, color }: BankCardPreviewProps) {
  const t = useTexts();
  const language = useLanguage();
  const digits = cardNumberDigits(cardText);
  const isComplete = isCompleteCardNumber(digits);
  // Gives three states: unfinished, right and wrong. With 15 digits neither the tick nor the
  // warning shows.
  const isValid = isComplete && isValidCardNumber(digits);
  const name = accountName.trim();
  const ground = heroGradient(useColors(), color).from;
  // Several parts carry a `key` taken from what they show. When it changes React builds the
  // element anew, which lets its CSS animation run again: the gleam for another valid number, the
  // shake for another wrong one, the pop for another bank or verdict. The whole picture is hidden
  // from screen readers.
  return (
    <div
      aria-hidden="true"
      className="bank-card"
      onPointerCancel={letGo}
      onPointerDown={tilt}
      onPointerLeave={letGo}
      onPointerMove={tilt}
      onPointerUp={letGo}
      style={{ '--card-color': ground } as React.CSSProperties}
    >
      <div className="bank-card-light">{isValid && <span className="bank-card-gleam" key={digits} />}</div>
      <div className="relative flex min-w-0 flex-col px-20 pt-18 pb-16 text-white">
        <div className="flex min-h-44 flex-wrap items-center gap-10">
          <span className="bank-card-chip">
            <Icon name="memory" size={20} />
          </span>
          <Icon className="opacity-80" name="contactless" size={22} />
          {bank && (
            <span className="bank-card-pop ms-auto flex items-center gap-8" key={bank}>
              <span className="text-label leading-tight font-extrabold">{bankLabel(t, bank)}</span>
              <BankLogo bank={bank} size={22} />
            </span>
          )}
        </div>
        <div className="bank-card-number" dir="ltr" key={isComplete && !isValid ? digits : ''}>
          <span className={isComplete && !isValid ? 'bank-card-shake' : ''}>
            {cells.map((index) => {
              // Undefined past the typed digits, where a faint dot stands. The digit is part of
              // the key, so only cells whose digit changed are built anew.
              const digit = digits[index];
              return (
                <span className={digit ? '' : 'opacity-45'} key={`${index}${digit}`}>
                  {digit ? localizedDigits(digit, language) : '•'}
                </span>
              );
            })}
          </span>
        </div>
        <div className="flex min-h-26 items-center gap-10">
          <span className={`min-w-0 grow truncate text-body-large font-bold ${name ? 'opacity-95' : 'opacity-75'}`}>
            {name || t('نام حساب', 'Account name', 'اسم الحساب')}
          </span>
          {isComplete && (
            <span
              className={`bank-card-pop flex rounded-full bg-white p-3 ${isValid ? 'text-success' : 'text-danger'}`}
              key={String(isValid)}
            >
              <Icon name={isValid ? 'check' : 'priority_high'} size={18} />
            </span>
          )}
        </div>
      </div>
    </div>
  );
}

/**
 * The sixteen places of the card, fixed so that the row is full of dots before anything is typed.
 */
const cells = Array.from({ length: 16 }, (_, index) => index);
