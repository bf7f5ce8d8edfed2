// Whom to call for a top-up while it cannot be paid online.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { openOutside } from '#core/navigation/index.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { type TopUpContact, topUpContactsProvider } from '../../store/wallet.ts';

/**
 * Offers the contacts that can be called for a top-up, one card each. A press on the card goes
 * through call, which opens the dialler or falls back to copying; the button on the card copies at
 * once. Both ways of copying end in copyNumber and differ only in their message.
 */
export function TopUpContacts() {
  const t = useTexts();
  const { value: contacts = [] } = useAtomValue(topUpContactsProvider);
  // The list defaults to empty, so loading, a failure and no contacts look alike: the section is
  // left out, heading included.
  if (contacts.length === 0) return null;
  return (
    <section>
      <SectionHeading title={t('شارژ تلفنی', 'Top up by phone', 'الشحن عبر الهاتف')} />
      <div className="flex flex-col gap-10">
        {contacts.map((contact) => (
          <ContactCard contact={contact} key={contact.number} />
        ))}
      </div>
    </section>
  );
}

/**
 * The default message is worked out at each call and not when the module loads, so tr is asked
 * anew every time.
 */
const copyNumber = (
  { number }: TopUpContact,
  message = tr('شماره تماس کپی شد', 'Phone number copied', 'تم نسخ رقم الهاتف'),
) => copyText(number, message);

/** A desk has nothing that calls. */
function call(contact: TopUpContact) {
  // A coarse main pointer, such as a finger, is taken as the sign of a device that can call.
  // Whitespace is dropped for the link: '12 34 56' becomes 'tel:123456'.
  if (matchMedia('(pointer: coarse)').matches) openOutside(`tel:${contact.number.replace(/\s/g, '')}`);
  else {
    // Its own message tells why a press that was meant to call has copied instead.
    void copyNumber(
      contact,
      tr('امکان تماس نبود؛ شماره کپی شد', 'Couldn’t place the call; number copied', 'تعذّر الاتصال؛ تم نسخ الرقم'),
    );
  }
}

function ContactCard({ contact }: { contact: TopUpContact }) {
  const t = useTexts();
  const language = useLanguage();
  // The digits are localized for the eye only; calling and copying use the number as it came. The
  // fixed left-to-right direction keeps its groups in order within right-to-left text.
  return (
    <AppCard onPress={() => call(contact)} padding="capped-growth flex items-center gap-12 px-14 py-8">
      <Icon className="text-primary" name="phone" size={20} />
      <span className="min-w-0 grow">
        <span className="block text-body font-bold">{contact.name}</span>
        <span className="block text-body text-text-muted" ref={fitFigure}>
          <bdi dir="ltr">{localizedDigits(contact.number, language)}</bdi>
        </span>
      </span>
      <IconActionButton
        icon="content_copy"
        label={t('کپی شماره', 'Copy the number', 'نسخ الرقم')}
        onPress={() => void copyNumber(contact)}
      />
    </AppCard>
  );
}
