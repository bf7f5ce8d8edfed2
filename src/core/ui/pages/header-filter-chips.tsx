// The filters in force: the first two by name, the number of the others, and a way to be rid of them all.
import { Button } from 'react-aria-components/Button';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';

const shownFilters = 2;
const chip =
  'flex items-center gap-3 rounded-full border border-current/35 bg-surface px-9 py-4 text-label-small font-bold';

export function HeaderFilterChips({ labels, onClear }: { labels: readonly string[]; onClear?: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const others = labels.length - shownFilters;
  return (
    <div className="flex flex-wrap gap-6">
      {labels.slice(0, shownFilters).map((label, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two filters may have one name
        <span key={index} className={`${chip} text-primary`}>
          {label}
        </span>
      ))}
      {others > 0 && <bdi className={`${chip} text-primary`}>+{formatNumber(others, { language })}</bdi>}
      {onClear && (
        <Button onPress={onClear} className={`${chip} text-danger`}>
          <Icon name="close" size={13} />
          {t('پاک کردن', 'Clear', 'مسح')}
        </Button>
      )}
    </div>
  );
}
