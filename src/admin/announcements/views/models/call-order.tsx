// Who is asked for help, one after the other, as it was saved.
import type { AiLinkRole } from '#core/model/enums/staff.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { AiProfile } from '#core/model/records/ai-profile.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';

/**
 * The label for 'inherited' names where the model comes from, the article writer, and not its
 * rank; the number in front of the row tells the rank.
 */
const roles: Readonly<Record<AiLinkRole, TextTriple>> = {
  primary: ['اصلی', 'Primary', 'أساسي'],
  fallback: ['جایگزین', 'Fallback', 'بديل'],
  inherited: ['مقاله‌نویس', 'Article writer', 'كاتب المقالات'],
};

/**
 * The chain is drawn in the order it arrives, without sorting, and numbered from its index: index
 * 0 becomes "1." in the digits of the language. An empty chain shows a warning above an empty
 * list. Host and model together form the key, so the same model on two hosts makes two rows, but
 * the same pair must not occur twice. A model that is cooling down keeps its place and its number
 * and only gets an extra chip. The host line is left out when there is none.
 */
export function CallOrder({ chain }: Pick<AiProfile, 'chain'>) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <section className="flex flex-col gap-8">
      <PartHeading>{t('ترتیب فراخوانی (ذخیره‌شده)', 'Call order (saved)', 'ترتيب الاستدعاء (المحفوظ)')}</PartHeading>
      {chain.length === 0 && (
        <p className="text-caption text-warning">
          {t('هیچ مدلی برای فراخوانی نیست.', 'There’s no model to call.', 'لا يوجد نموذج للاستدعاء.')}
        </p>
      )}
      <ol className="flex flex-col gap-8">
        {chain.map(({ model, host, role, coolingDown }, place) => (
          <li className="flex items-center gap-10 text-body" key={`${host} ${model}`}>
            <span className="text-text-muted">{localizedDigits(`${place + 1}.`, language)}</span>
            <span className="min-w-0 grow">
              <bdi className="block truncate font-semibold">{model}</bdi>
              {host && <bdi className="block truncate text-caption text-text-muted">{host}</bdi>}
            </span>
            {coolingDown && (
              <StatusChip icon="ac_unit" label={t('موقتاً کنار', 'Cooling down', 'متوقف مؤقتًا')} variant="warning" />
            )}
            <StatusChip label={t(...roles[role])} variant={role === 'primary' ? 'primary' : 'neutral'} />
          </li>
        ))}
      </ol>
    </section>
  );
}
