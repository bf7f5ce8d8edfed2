// The tour of the buildings: the first one, the page, and a building as its manager or somebody who lives there sees it.

import {
  addNext,
  backToList,
  begin,
  chapterFor,
  field,
  goIn,
  note,
  openTab,
  required,
  save,
  shown,
} from '#core/live/tour-steps.ts';
import { words } from '#core/model/words.ts';
import type { TourBuilder } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { buildingsProvider, isManagerOf } from './store/buildings.ts';

/**
 * The steps are chosen when the tour starts, from the buildings held at that moment. A change of
 * manager during the tour does not change the steps already chosen.
 */
export const buildingsTour: TourBuilder = async (start) => {
  const { get, set } = appStore();
  // Awaited because both choices below rest on the list. Read too early, it could still be
  // undefined, and somebody who only lives in a building would get the manager's steps.
  await set(buildingsProvider, 'whenOld');
  // Undefined and empty differ here. Without a list, isManager is true but the check for an empty
  // list is false; with an empty list both are true. Otherwise the first building alone decides:
  // who manages the second of two but not the first gets the steps of somebody who lives there.
  const { value: buildings } = get(buildingsProvider);
  // Who makes a building manages it.
  const isManager = !buildings?.[0] || get(isManagerOf(buildings[0].id));
  // The second argument is true only for a list that was loaded and has nothing in it.
  return chapterFor(
    {
      route: '/app/buildings',
      permission: 'building_create',
      // The steps are handed over as functions, so none of these lists is built before it is asked
      // for.
      invitation: () => begin('building.fab', 'building.cta.create'),
      form,
      // The order follows the screens: page() ends by going into a building, the middle steps
      // belong to that building's page, and backToList comes last because it leaves that page.
      page: () => [...page(), ...(isManager ? managed() : livedIn()), backToList()],
    },
    buildings?.length === 0,
    start,
  );
};

/**
 * The texts come in threes, Persian, English and Arabic, the same order that t and tr take. A
 * swapped pair would still compile and show the wrong language. Name, address and house number are
 * required steps, the others plain fields; save gives several steps, hence the spread.
 */
const form = () => [
  required(
    'building.form.name',
    'apartment',
    ['نام ساختمان', 'Building name', 'اسم المبنى'],
    ['نامی که همه با آن می‌شناسندش.', 'A name everybody knows it by.', 'اسم يعرفه به الجميع.'],
  ),
  required(
    'building.form.address',
    'place',
    ['آدرس', 'Address', 'العنوان'],
    ['خیابان و کوچه.', 'The street it’s on.', 'الشارع الذي يقع فيه.'],
  ),
  required(
    'building.form.plaque',
    'tag',
    ['پلاک', 'House no.', 'رقم المبنى'],
    ['پلاک ساختمان را وارد کن.', 'The number on the door.', 'الرقم المكتوب على الباب.'],
  ),
  field(
    'building.form.type',
    'home_work',
    ['نوع ساختمان', 'Building type', 'نوع المبنى'],
    ['آپارتمان، اداری، تجاری…', 'Apartments, offices, shops…', 'شقق أو مكاتب أو محلات…'],
  ),
  field(
    'building.form.unitCount',
    'meeting_room',
    ['تعداد واحد', 'Number of units', 'عدد الوحدات'],
    ['چند واحد دارد؟', 'How many units are there?', 'كم وحدة فيه؟'],
  ),
  field(
    'building.form.floorCount',
    'layers',
    ['تعداد طبقه', 'Number of floors', 'عدد الطوابق'],
    ['چند طبقه دارد؟', 'How many floors are there?', 'كم طابقًا فيه؟'],
  ),
  field(
    'building.form.parking',
    'local_parking',
    ['پارکینگ', 'Parking', 'موقف سيارات'],
    ['اگر پارکینگ دارد، روشنش کن.', 'Turn it on if there is some.', 'فعّله إن وُجد.'],
  ),
  note('building.form.description'),
  ...save('building.form'),
];

/**
 * goIn has to stay last: it leaves the list, and the steps before it point at things on the list's
 * page.
 */
const page = () => [
  shown(
    'building.page.headerActions',
    'account_balance_wallet',
    ['پرداخت‌های من', 'My payments', 'مدفوعاتي'],
    [
      'همه‌ی شارژهایت در همه‌ی ساختمان‌ها؛ خروجی و راهنما هم همین‌جاست.',
      'All your charges in every building; the export and the guide are here, too.',
      'كل رسومك في جميع المباني؛ والتصدير والدليل هنا أيضًا.',
    ],
  ),
  addNext('building.fab'),
  goIn('building.page.row', 'building.page.rowTapped'),
];

/**
 * The order follows ManagerView, which opens on its overview and draws only the chosen tab. The
 * units tab must therefore be opened before the step for adding a unit, whose button exists only
 * there, and the finance tab before the finance steps. The keys of the two openTab steps are the
 * ones ManagerView tells the tour when a tab is chosen, so a key renamed here must be renamed
 * there too.
 */
const managed = () => [
  shown(
    'building.detail.tabs',
    'dashboard',
    ['سه بخش', 'Three parts', 'ثلاثة أقسام'],
    ['نمای کلی، واحدها و مالی.', 'Overview, units and finance.', 'النظرة العامة والوحدات والمالية.'],
  ),
  shown(
    'building.detail.fund',
    'savings',
    ['صندوق ساختمان', 'Building fund', 'صندوق المبنى'],
    ['چقدر وصول شده و چقدر مانده.', 'What was collected, and what is still open.', 'ما جُمع وما بقي.'],
  ),
  shown(
    'building.detail.header',
    'manage_accounts',
    ['ویرایش و مدیر', 'Details and manager', 'التفاصيل والمدير'],
    [
      'مشخصات را اینجا عوض کن، یا ساختمان را به مدیر بعدی بسپار.',
      'Change the details here, or hand the building over.',
      'غيّر التفاصيل هنا، أو سلّم المبنى لمدير آخر.',
    ],
  ),
  openTab(
    'building.detail.tab.units',
    'meeting_room',
    ['واحدها', 'The units', 'الوحدات'],
    [
      'هر واحد با مالک و مستأجرش. بزن تا ببینی‌شان.',
      'Each unit with its owner and tenant. Tap to see them.',
      'كل وحدة مع مالكها ومستأجرها. اضغط لتراها.',
    ],
  ),
  addNext('building.detail.units.add'),
  openTab(
    'building.detail.tab.finance',
    'receipt_long',
    ['مالی', 'Finance', 'المالية'],
    ['پول ساختمان اینجاست. بزن تا باز شود.', 'The building’s money. Tap to open it.', 'مال المبنى. اضغط لفتحه.'],
  ),
  shown(
    'building.detail.finance.recurring',
    'event_repeat',
    ['شارژ هر ماه', 'The monthly charge', 'رسوم كل شهر'],
    [
      'یک‌بار تعریفش کن و هر ماه با یک دکمه صادر کن.',
      'Define it once, and issue it with one tap each month.',
      'عرّفها مرة، وأصدرها كل شهر بلمسة.',
    ],
  ),
  shown('building.detail.finance.categories', 'category', words.categories, [
    'خرج‌های ساختمان را با آن‌ها مرتب کن.',
    'They keep the building’s expenses in order.',
    'ترتّب مصاريف المبنى.',
  ]),
  shown('building.detail.finance.transactions', 'receipt_long', words.transactions, [
    'هر کدام را بزن تا سهم واحدها و پرداخت‌هایشان را ببینی.',
    'Tap one for the share of each unit and its payment.',
    'اضغط أيًّا منها لترى حصة كل وحدة ودفعها.',
  ]),
];

/**
 * There is no openTab here because MemberView has no tabs. The first and last keys are those of
 * its TourTargets, and they come in the order in which the page shows them.
 */
const livedIn = () => [
  shown(
    'building.detail.myCharge',
    'account_balance_wallet',
    ['شارژ من', 'My charge', 'رسومي'],
    ['آنچه در این ساختمان بدهکاری.', 'What you owe in this building.', 'ما عليك في هذا المبنى.'],
  ),
  shown(
    'building.detail.declarePay',
    'payments',
    ['پرداخت کردم', 'I’ve paid', 'لقد دفعت'],
    [
      'وقتی پرداختی، اینجا به مدیر خبر بده.',
      'Once you have paid, tell the manager here.',
      'بعد أن تدفع، أخبر المدير من هنا.',
    ],
  ),
  shown(
    'building.detail.leave',
    'logout',
    ['خروج از ساختمان', 'Leave building', 'مغادرة المبنى'],
    ['اگر دیگر آنجا نیستی.', 'For when you’re no longer there.', 'إن لم تعد هناك.'],
  ),
];
