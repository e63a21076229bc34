import { defineStore } from 'pinia'
import type { Brand, District } from '#contract/records/organisation'
import { toPage } from '@/core/lists/page'
import { payload } from '@/core/request'
import { storage } from '@/core/storage'
import { getBrandListByOrgId, getDistrictList, getOrgType } from '@/services/buyerMallApi'
import { getDesignerOrg, getDistrictList as getDesignDistricts } from '@/services/modeRoomApi'
import { serviceField } from './serviceField'

/** What belongs to the organisation of the chosen role. */
export const useOrganisation = defineStore('organisation', () => {
  const brands = serviceField<Brand[]>([])
  const districts = serviceField<District[]>([])
  const type = serviceField('')

  const getBrandList = () => brands.ask(() => payload(getBrandListByOrgId()))
  const getDistrictListStore = () => districts.ask(() => payload(getDistrictList()))
  /** For who can't do without them: what couldn't be had at the start is asked for again. */
  async function knowDistricts() {
    if (!districts.isKnown()) await getDistrictListStore()
  }
  // The service tells the type in its message.
  const getOrgTypeStore = () => type.ask(async () => (await getOrgType())?.message ?? '')

  /** Kept for the show-flat editor, which asks whether the designers' organisation has districts. */
  async function getOrgList() {
    const DesignerOrg = await payload(getDesignerOrg())
    const { rows } = toPage(await getDesignDistricts({ districtType: 1 }))
    storage.setRecord('OrgList', { DesignerOrg, DistrictList: rows.length > 0 })
  }

  return {
    brandListStore: brands.field,
    districtListStore: districts.field,
    orgTypeStore: type.field,
    getBrandList,
    getDistrictListStore,
    knowDistricts,
    getOrgTypeStore,
    getOrgList,
  }
})
