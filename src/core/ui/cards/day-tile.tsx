// A day as a tile at the start of a row, where no heading names it.
import { localizedDigits } from '#core/model/format.ts';
import { jalaliMonthName, toJalali, type When } from '#core/model/jalali.ts';
import { useLanguage } from '#core/state/language.ts';

export interface DayTileProps {
  date: When;
  isLate?: boolean;
}

export function DayTile({ date, isLate = false }: DayTileProps) {
  const language = useLanguage();
  const { month, day } = toJalali(date);
  const name = jalaliMonthName(month, language);
  return (
    <span
      className={`grid size-44 shrink-0 place-content-center rounded-12 text-center ${isLate ? 'bg-danger/12 text-danger' : 'bg-primary/12 text-primary'}`}
    >
      <span className="text-body leading-none font-black">{localizedDigits(String(day), language)}</span>
      <span className="pt-4 text-[0.625rem] leading-none font-bold">
        {/* Only Latin letters are wide enough to need it, and used to it. */}
        {language === 'en' ? name.slice(0, 3) : name}
      </span>
    </span>
  );
}
