// Says that the messages of an account are read.
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';

export function LinkedMark() {
  const t = useTexts();
  return (
    <span className="flex shrink-0 items-center gap-4 text-label font-bold text-success">
      <Icon name="check_circle" size={16} />
      {t('پیامک وصله', 'SMS on', 'الرسائل مفعّلة')}
    </span>
  );
}
