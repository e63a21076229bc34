import type { DeliveryAddress, ProjectMaterial } from '#contract/records/demand'
import type { Project } from '#contract/records/project'

/** What every demand of the workbench says: which materials of which project are wanted where. */
export const newDemand = ({ id, code, name }: Project, materials: ProjectMaterial[], address: DeliveryAddress) => ({
  projectId: id,
  projectCode: code,
  projectName: name,
  materialsIds: materials.map((material) => material.id),
  demandSource: 2,
  addressId: address.id,
})
