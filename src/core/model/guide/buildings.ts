/*
 * Guides two kinds of reader through the shared costs of a building, with one section for the
 * manager and one for owners and tenants. The two sections meet at two points: the manager's
 * invitation is what the resident accepts, and a payment that the resident reports waits until the
 * manager confirms it. A change to either procedure has to be carried into both sections, since
 * each tells only its own side.
 */
import type { GuideTopic } from './topic.ts';

/**
 * The topic is marked as needing a connection through `needs`, a field that plays no part in the
 * score. Section titles are scored one by one at 2 per hit, so naming the reader in them helps the
 * search: “manager” gets 3 from `words`, 1 from the summary and 2 from the first section title, 6
 * in all. A problem can also be found when its topic scores nothing. “amount transaction” hits no
 * title, summary or keyword here, but both words stand in the problem's question, which gives 0 +
 * 3 × 2 = 6.
 */
export const buildings: GuideTopic = {
  title: ['ساختمان‌ها', 'Buildings', 'المباني'],
  summary: [
    'شارژ، واحدها و صندوق ساختمان، برای مدیر و ساکنان.',
    'Charges, units and the fund of a building, for managers and residents.',
    'رسوم المبنى ووحداته وصندوقه، للمدير والسكان.',
  ],
  words: 'شارژ مدیر ساختمان واحد آپارتمان همسایه صندوق charge unit manager apartment fund رسوم مدير وحدة شقة صندوق',
  needs: ['online'],
  sections: [
    {
      title: ['برای مدیر', 'For the manager', 'للمدير'],
      blocks: [
        {
          steps: [
            [
              'در «ساختمان‌ها» با + ساختمان را بساز و در «واحدها» واحدهایش را ثبت کن.',
              'On “Buildings”, tap + to add the building, then enter its units under “Units”.',
              'في «المباني» أضف المبنى بزر +، ثم سجّل وحداته في «الوحدات».',
            ],
            [
              'هر واحد را ویرایش کن و مالک و مستأجرش را با شماره‌ی موبایل دعوت کن.',
              'Edit a unit and invite its owner and tenant by their mobile numbers.',
              'عدّل الوحدة وادعُ مالكها ومستأجرها برقم الجوال.',
            ],
            [
              'در «مالی» یک دسته بساز و خرج‌ها را بنویس؛ سهم هر واحد خودش حساب می‌شود.',
              'Under “Finance”, add a category and enter what was paid; each unit’s share is worked out.',
              'في «المالية» أنشئ فئة وسجّل المصاريف؛ وتُحسب حصة كل وحدة تلقائيًا.',
            ],
            [
              'شارژ ماهانه را یک‌بار تعریف کن و هر ماه «صدور این ماه» را بزن.',
              'Define the monthly charge once, and tap “Issue this month” each month.',
              'عرّف الرسوم الشهرية مرة واحدة، واضغط «إصدار هذا الشهر» كل شهر.',
            ],
          ],
        },
        {
          tip: [
            'وقتی کسی پرداختش را اعلام کرد، تراکنش را باز کن، رسید را ببین و تأیید یا ردش کن.',
            'When somebody says that they paid, open the transaction, look at the receipt, and confirm or reject it.',
            'عندما يعلن أحدهم أنه دفع، افتح المعاملة واطلع على الإيصال ثم أكّد الدفع أو ارفضه.',
          ],
        },
      ],
    },
    {
      title: ['برای مالک و مستأجر', 'For owners and tenants', 'للمالك والمستأجر'],
      blocks: [
        {
          steps: [
            [
              'دعوت مدیر را باز کن و واحد را بپذیر.',
              'Open the manager’s invitation and accept the unit.',
              'افتح دعوة المدير واقبل الوحدة.',
            ],
            [
              'شارژ را مثل همیشه بپرداز، بعد «پرداخت کردم» را بزن و اگر خواستی عکس رسید را بگذار.',
              'Pay the charge as always, then tap “I’ve paid” and add a photo of the receipt if you like.',
              'ادفع الرسوم كالمعتاد، ثم اضغط «لقد دفعت» وأضف صورة الإيصال إن شئت.',
            ],
          ],
        },
        {
          text: [
            'تا مدیر تأیید نکرده، پرداختت در انتظار می‌ماند. همه‌ی شارژهایت در «پرداخت‌های من» است.',
            'Your payment waits until the manager confirms it. All your charges are under “My payments”.',
            'تبقى دفعتك بالانتظار حتى يؤكدها المدير. وكل رسومك في «مدفوعاتي».',
          ],
        },
      ],
    },
  ],
  problems: [
    {
      question: [
        'چرا مبلغ تراکنش را نمی‌توانم عوض کنم؟',
        'Why can’t I change the amount of a transaction?',
        'لماذا لا أستطيع تغيير مبلغ معاملة؟',
      ],
      answer: [
        'کسی سهمش را پرداخته است. توضیح و تاریخ را هنوز می‌توانی عوض کنی.',
        'Somebody has paid their share. The description and the dates can still be changed.',
        'دفع أحدهم حصته. لا يزال بإمكانك تغيير الوصف والتواريخ.',
      ],
    },
  ],
};
