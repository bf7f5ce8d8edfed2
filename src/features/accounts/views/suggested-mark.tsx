// Stands below a choice that the app made by itself.
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';

export function SuggestedMark() {
  const t = useTexts();
  return (
    <p className="flex items-center gap-4 text-label-medium opacity-70">
      <Icon className="text-primary" name="auto_awesome" size={14} />
      {t('پیشنهادِ وارنو؛ می‌توانی عوضش کنی', 'Suggested by Varnu; you can change it', 'اقتراح وارنو؛ يمكنك تغييره')}
    </p>
  );
}
