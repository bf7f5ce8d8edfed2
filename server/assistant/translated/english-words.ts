// English words and phrases with the Persian for them. "_" joins a phrase; what stands before ":" is left out where nothing does.

/** Questions, small words and times. */
export const smallWords = `
  چقدر: how_much what_have_we_spent whats_the_damage how_much_money how_much_have how_much_is_it
  بیشترین خرجمون تا حالا: the_most_we_ever_spent most_we_ever_spent the_most_weve_ever_spent the_most_weve_spent
  بیشترین خرجمون: the_most_we_spent
  براش مونده: has_he_got_left has_she_got_left do_they_have_left
  مونده: got_left left remaining outstanding left_over
  میمونه: would_we_have_left would_i_have_left be_left
  دارم: do_i_have_left
  داریم: do_we_have_left
  از … رد شدیم: gone_over go_over
  نسبت به ماه پیش: than_last than_last_month than_the_last
  از بودجه … رد شدیم: over_on over_budget_on gone_over_on blown_the_budget_on
  رد شدیم: over_budget
  قیمت: price going_for
  بیشتر شده یا کمتر: up_or_down
  نسبت به وقتی که: more_than_when than_when
  نسبت به: than
  نسبت به پارسال: than_last_year
  زمستون گذشته: last_winter
  تابستون گذشته: last_summer
  پاییز گذشته: last_autumn last_fall
  بهار گذشته: last_spring
  نوروز گذشته: last_nowruz
  پول کافی: enough_money enough
  اشتباه: wrong by_mistake mistake
  جدید: new
  خودم: own
  هر دو: both
  چقدر وقت: how_long
  ثبت کن: put_in stick_in
  چند: how_many
  چند بار: how_many_times how_often how_many_times_have
  چند وقت یه بار: how_regularly
  کی: when whens when_is
  کیا: who whos
  چی: what
  کل داراییمون چقدره: what_do_we_own what_do_i_own how_much_do_we_own
  کدوم بودجه رد شده: are_we_over_any_budget are_we_over_any_of_our_budgets
  چند قسط از: how_many_installments_of
  چی … باید بدیم: whats_due what_is_due whats_coming_due whats_falling_due
  چیه: whats what_is what_are whatre
  چرا: why whys how_come
  چطور: how hows how_do_i how_can_i how_to
  کدوم: which
  کجا: where wheres
  از کجا: where_from
  کدوم حساب: which_account what_account
  این ماه: this_month so_far_this_month this_month_so_far
  ماه پیش: last_month previous_month
  ماه بعد: next_month
  این هفته: this_week
  هفته پیش: last_week
  هفته بعد: next_week the_week_after
  هفته قبلش: the_week_before the_week_before_that
  ماه قبلش: the_month_before the_month_before_that
  امسال: this_year
  پارسال: last_year
  سال بعد: next_year
  از اول سال: since_the_start_of_the_year since_new_year
  امروز: today tday
  امروز صبح: this_morning
  امشب: tonight
  دیروز: yesterday yday
  دیشب: last_night
  فردا: tomorrow tmrw tmr tomoz
  الان: now right_now rn at_the_moment currently atm these_days nowadays
  تا حالا: so_far till_now until_now up_to_now to_date
  آخر هفته: weekend the_weekend last_weekend
  تا آخر هفته: by_the_end_of_the_week until_the_end_of_the_week till_the_end_of_the_week by_the_weekend until_the_weekend
  ماهی: a_month per_month every_month each_month monthly
  هفته‌ای: a_week per_week every_week each_week weekly
  روزی: a_day per_day every_day each_day daily
  سالی: a_year per_year every_year each_year yearly
  به طور میانگین: on_average average roughly_on_average
  آخرین بار: last_time the_last_time
  آخرین: last latest most_recent
  بعدی: next upcoming
  تا آخر ماه: by_month_end until_month_end till_the_end_of_the_month by_the_end_of_the_month until_the_end_of_the_month before_the_end_of_the_month
  آخر ماه: end_of_the_month month_end at_the_end_of_the_month
  تا حقوق بعدی: until_payday till_payday to_payday before_payday until_pay_day til_payday
  تا: until till til by
  از: from since off out_of
  به: to into
  برای: for on towards toward about
  تو: in at inside during over within through
  با: with by_card_with including
  نسبت به: vs versus compared_to compared_with against
  بیشتر از: more_than
  کمتر از: less_than
  بیشتر: more most_of
  کمتر: less fewer
  بیشتر از همه: the_most most mostly
  گرون‌ترین: the_most_expensive most_expensive priciest dearest
  بزرگ‌ترین: biggest largest highest
  ارزون‌تر: cheaper
  گرون‌تر: pricier dearer more_expensive
  روی هم: in_total altogether total all_together all_in_all combined all_up in_all overall together
  همه: all every whole entire everyone everybody
  همه‌چی: everything everything_we_own
  بدون: without except excluding apart_from other_than besides minus not_counting leaving_out
  تنها: alone
  زندگی کنیم با: live_on
  اگه نصف کنیم: if_we_halve if_i_halve
  نصف کنیم: halve we_halve halved cut_in_half
  فقط: only just
  و: and plus &
  یا: or
  یا نه: or_not
  اگه: if
  که: which_we who_we that_we that_i
  ولی: but
  چون: because cause
  قبل از: before
  بعد از: after
  زیر: under below
  بالای: above
  هنوز: still yet anymore
  این: this these
  اون: that that_one those
  ازش: it them
  خیلی: very really a_lot loads tons
  حدودا: roughly about_roughly approximately around or_so ish
  چیزی: anything something any
  کسی: anyone anybody someone somebody
  لطفا: please pls plz
  : a an the of is are was were am be been do does did has have had will would s t so then oh hey hi hello lol btw fyi there mate bro ok okay well actually like gonna going_to gotten guys folks again another th st nd rd already ever_so too also tho though eh hmm um
  تا حالا: ever of_all_time
  تو: back_in
  سررسیدش: due
  عقب‌افتاده: overdue late behind
  نصفش: me_half us_half him_half her_half them_half half_of_it half_of_that
  گرم: gram grams g
  تومن: toman tomans t
  میلیون: m mil million millions
  هزار: k thousand grand
  فروردین: farvardin
  اردیبهشت: ordibehesht
  خرداد: khordad
  تیر: tir
  مرداد: mordad
  شهریور: shahrivar
  مهر: mehr
  آبان: aban
  آذر: azar
  دی: dey
  بهمن: bahman
  اسفند: esfand
  نوروز: nowruz norouz norooz
  بهار: spring
  تابستون: summer
  پاییز: autumn fall
  زمستون: winter
  شنبه: saturday sat
  یکشنبه: sunday sun
  دوشنبه: monday mon
  سه‌شنبه: tuesday tue tues
  چهارشنبه: wednesday wed
  پنجشنبه: thursday thu thurs
  جمعه: friday fri
  ماه: month months
  هفته: week weeks
  روز: day days
  سال: year years
  بار: times
  بدهکاره: owes_us
  درسته: right
  یادم بنداز: remind_me remind_us dont_let_me_forget remind_me_to give_me_a_nudge
  خبرم کن اگه: tell_me_if let_me_know_if alert_me_if warn_me_if let_me_know_when tell_me_when ping_me_if ping_me_when
  نشون بده: show list show_me give_me tell_me
  بذار: set put_down
  ثبت کن: log record add note_down
  پاک کن: delete remove scrap
  عوض کن: change edit
  بودجه بذار: set_a_limit set_a_budget
`;

/** Money, debts, what is owned and what is bought. */
export const things = `
  آسانسور: lift elevator
  املاک: properties real_estate
  بیشتر سود داده: did_best done_best performed_best
  حساب: account accounts
  موجودی: balance balances
  کارت: card
  پول نقد: cash in_cash notes
  پول: money dosh funds cash_left
  کارت خرج خانه: household_card house_card the_card home_card household_account house_account joint_account melli_card the_melli_card
  حقوق: salary wage wages paycheck salaries
  روز حقوق: payday pay_day
  درآمد: income earnings
  خرج: spending expense expenses costs outgoings expenditure
  پس‌انداز: savings saving
  بودجه: budget budgets
  بودجه: limit cap spending_limit
  هدف: goal goals target
  چک: cheque cheques check checks
  قسط: instalment instalments installment installments payments
  وام: loan loans
  وام خودرو: car_loan auto_loan car_finance
  بدهی: debt debts
  سررسید: due_date deadline
  اجاره: rent
  مستاجر: tenant tenants
  قرارداد اجاره: lease tenancy rental_contract
  قبض: bill bills
  قبض گاز: gas_bill gas_bills
  قبض برق: electricity_bill electric_bill power_bill
  قبض آب: water_bill
  قبض اینترنت: internet_bill
  شارژ ساختمان: building_charge building_fee service_charge building_charges
  سود سپرده: interest deposit_interest bank_interest
  عیدی نوروز: nowruz_eidi nowruz_gifts nowruz_money eidi
  پاداش: bonus
  خالص دارایی: net_worth
  کل دارایی‌مون: everything_we_own all_we_own everything_we_have all_our_stuff total_wealth
  دارایی: assets wealth
  ارزش: value
  قیمت: price rate
  طلا: gold
  سکه: coin coins gold_coin gold_coins
  سکه امامی: emami emami_coin emami_coins
  ربع‌سکه: quarter_coin quarter_coins
  دلار: dollar dollars usd bucks
  دلارهای سفر: travel_dollars holiday_dollars
  آپارتمان: flat apartment
  آپارتمان فردیس: fardis_flat the_fardis_flat flat_in_fardis
  زمین دماوند: damavand_land the_damavand_land land_in_damavand land
  باغ پدری: garden fathers_garden dads_garden
  ماشین: car
  دفتر: office work
  خونه: house home
  خرج روزانه خونه: household_stuff
  خوراک خانه: groceries grocery grocery_shopping food_shop weekly_shop food_shopping
  سوپرمارکت: supermarket corner_shop
  نون: bread
  نون سنگک: sangak
  پنیر: cheese panir
  ماست: yoghurt yogurt mast
  شیر: milk
  گوشت: meat beef lamb
  مرغ: chicken
  ماهی: fish
  میوه: fruit fruits
  سبزی: veg vegetables veggies
  برنج: rice
  قهوه: coffee coffees
  کافه: cafe cafes
  بستنی: ice_cream ice_creams gelato
  شیرینی: sweets cake cakes pastries
  پیتزا: pizza pizzas
  کباب: kebab kebabs
  رستوران: restaurant restaurants
  غذای بیرون: eatingout eatout eating_out takeaway takeaways takeout dining_out food_orders meals_out
  غذا: food meal meals
  ناهار: lunch lunches
  ناهار اداره: office_lunch office_lunches lunch_at_the_office lunch_at_work work_lunches
  شام: dinner dinners supper
  صبحونه: breakfast
  تاکسی: taxi taxis cab cabs uber
  اسنپ: snapp snap
  بنزین: petrol fuel gas_for_the_car diesel
  مترو: metro tube subway
  تعمیر: in_the_shop in_the_garage at_the_mechanic at_the_garage
  تعمیر ماشین: car_repair car_repairs car_repair_bills mechanic garage
  لباسشویی: washingmachine washing_machine washer
  یخچال: fridge refrigerator
  لپ‌تاپ: laptop
  موبایل: phone mobile
  شارژ موبایل: phone_credit top_up topup
  اینترنت: internet wifi broadband
  لباس: clothes clothing
  کفش: shoes trainers sneakers shoe
  شال: scarf
  کاپشن: jacket coat
  اسباب‌بازی: toys toy
  هدیه: gift gifts present presents
  دکتر: doctor doctors gp
  دندون‌پزشک: dentist
  دارو: medicine meds medication
  داروخونه: pharmacy chemist chemists
  آزمایش خون: blood_test blood_tests
  آرایشگاه: haircut haircuts hairdresser hairdressers barber barbers salon
  سینما: cinema movies movie
  بلیت: ticket tickets
  مدرسه: school
  شهریه مدرسه: school_fees tuition
  سرویس مدرسه: school_bus school_run
  کلاس زبان: language_class language_classes english_class language_course
  کلاس: class classes course
  بیمه: insurance
  بیمه ماشین: car_insurance
  ترجمه: translation translations translating translation_work
  ویرایش: editing
  ویرایش کتاب: book_editing editing_books editing_a_book
  سفر: trip trips holiday travel
  سفر کیش: kish_trip kish_fund trip_to_kish kish
  سفر شمال: shomal_trip north_trip trip_north trip_up_north trip_to_the_north trip_to_shomal
  سفر اصفهان: isfahan_trip trip_to_isfahan esfahan_trip
  تولد: birthday
  بچه‌ها: kids children
  کیا: people
  مامان: mum mom mother maman
  بابا: dad father baba
  برادرم: brother my_brother
  خواهرم: sister my_sister
  خاله‌ام: aunt my_aunt
  پسرعموم: cousin my_cousin
  دوستم: friend my_friend mate_of_mine
  همسایه: neighbour neighbor
  همخونه: roommate flatmate housemate
  صاحبخونه: landlord landlady
  همکارم: coworker colleague
  همکلاسی: classmate
  عمو: uncle
  رضا: reza
  مینا: mina
  امیر: amir
  نرگس: narges nargess
  هستی: hasti
  پارسا: parsa
  فتحی: fathi
  آقای فتحی: mr_fathi
  ملی: melli
  ملت: mellat
  صادرات: saderat
  پاسارگاد: pasargad
  تراکنش: transaction transactions purchases purchase
  برنامه: app
  رمز: passcode password pin
  نمودار: chart graph
  مبلغ: amount
`;
